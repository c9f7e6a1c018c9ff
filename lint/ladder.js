import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

// The rooms of src/, from the top floor down. A file may import from its own room and from the floors below.
const floors = [
  ['host'],
  ['start'],
  ['ui'],
  ['shopping'],
  ['stores', 'sharing', 'suggestions'],
  ['uikit'],
  ['actions'],
  ['selectors'],
  ['state'],
  ['core'],
  ['lists'],
  ['sdk/facade'],
  ['sdk/activities'],
  ['sdk/metrics'],
  ['sdk/state'],
  ['sdk/services'],
  ['sdk/http'],
  ['sdk/config'],
  ['sdk/model'],
  ['resources', 'platform'],
];

const floorOfRoom = new Map(floors.flatMap((rooms, floor) => rooms.map((room) => [room, floor])));

// Type-only imports are gone when the code runs, so they may point anywhere.
export const importLadder = defineRule({
  query: ast('JS_MODULE_SOURCE', 'JS_IMPORT_CALL_EXPRESSION'),
  run(node, { filePath }) {
    if (node.parent?.typeToken) return;
    const source = (node.valueToken ?? node.arguments?.args[0]?.text ?? '').slice(1, -1);
    if (!/^(~|\.\.?)\//.test(source)) return;

    const file = filePath.replaceAll('\\', '/');
    const src = file.slice(0, file.lastIndexOf('/src/') + '/src'.length);
    const target = source.startsWith('~/') ? resolve(src, source.slice(2)) : resolve(file, `../${source}`);
    const refuse = (reason) => registerDiagnostic(node, 'error', reason);

    if (!target.startsWith(`${src}/`)) return refuse('src/ imports nothing of the project outside itself.');
    const [from, to] = [file, target].map((path) => floorOf(path.slice(src.length + 1)));
    if (from === undefined || to === undefined)
      return refuse('This folder has no floor yet: add it to lint/ladder.js.');
    if (to < from)
      refuse(`Imports run down the ladder: ${floors[to].join(', ')} stand above ${floors[from].join(', ')}.`);
    if (to === from && roomOf(file.slice(src.length + 1)) !== roomOf(target.slice(src.length + 1)))
      refuse('Rooms on one floor do not import each other: what both need stands further down.');
  },
});

const floorOf = (path) => floorOfRoom.get(roomOf(path));

function roomOf(path) {
  const [room, part] = path.split('/');
  return floorOfRoom.has(`${room}/${part}`) ? `${room}/${part}` : room;
}

function resolve(start, steps) {
  const path = start.split('/');
  for (const step of steps.split('/')) {
    if (step === '..') path.pop();
    else if (step !== '.') path.push(step);
  }
  return path.join('/');
}

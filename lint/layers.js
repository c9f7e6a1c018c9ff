import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

// The rooms of src/, from the top floor down. A file may import from its own room and from the floors below.
const layers = [
  ['host'],
  ['start'],
  ['ui/main'],
  ['ui/tour'],
  ['ui/items'],
  ['ui/shopping'],
  ['ui/stores', 'ui/sharing', 'ui/suggestions'],
  ['ui/slots'],
  ['ui/kit'],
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

const layerOfFolder = new Map(layers.flatMap((folders, layer) => folders.map((folder) => [folder, layer])));

// Type-only imports are gone when the code runs, so they may point anywhere.
export const layeredImports = defineRule({
  query: ast('JS_MODULE_SOURCE', 'JS_IMPORT_CALL_EXPRESSION'),
  run(node, { filePath }) {
    if (node.parent?.typeToken) return;
    const source = (node.valueToken ?? node.arguments?.args[0]?.text ?? '').slice(1, -1);
    if (!/^(~|\.\.?)\//.test(source)) return;

    const file = filePath.replaceAll('\\', '/');
    const src = file.slice(0, file.lastIndexOf('/src/') + '/src'.length);
    const target = source.startsWith('~/') ? resolve(src, source.slice(2)) : resolve(file, `../${source}`);
    const report = (reason) => registerDiagnostic(node, 'error', reason);

    if (!target.startsWith(`${src}/`)) return report('src/ imports nothing of the project outside itself.');
    const [from, to] = [file, target].map((path) => layerOf(path.slice(src.length + 1)));
    if (from === undefined || to === undefined)
      return report('This folder has no floor yet: add it to lint/layers.js.');
    if (to < from)
      report(`Imports run down the ladder: ${layers[to].join(', ')} stand above ${layers[from].join(', ')}.`);
    if (to === from && folderOf(file.slice(src.length + 1)) !== folderOf(target.slice(src.length + 1)))
      report('Rooms on one floor do not import each other: what both need stands further down.');
  },
});

const layerOf = (path) => layerOfFolder.get(folderOf(path));

function folderOf(path) {
  const [folder, part] = path.split('/');
  return layerOfFolder.has(`${folder}/${part}`) ? `${folder}/${part}` : folder;
}

function resolve(start, steps) {
  const path = start.split('/');
  for (const step of steps.split('/')) {
    if (step === '..') path.pop();
    else if (step !== '.') path.push(step);
  }
  return path.join('/');
}

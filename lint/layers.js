import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

// The folders of src/, from the top layer down. A file may import from its own folder and from lower layers.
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
  ['sdk/queue'],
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

// Type-only imports don't exist at runtime, so they may point anywhere.
export const layeredImports = defineRule({
  query: ast('JS_MODULE_SOURCE', 'JS_IMPORT_CALL_EXPRESSION'),
  run(node, { filePath }) {
    if (node.parent?.typeToken) return;
    const source = (node.valueToken ?? node.arguments?.args[0]?.text ?? '').slice(1, -1);
    if (!/^(~|\.\.?)\//.test(source)) return;

    const file = filePath.replaceAll('\\', '/');
    const src = file.slice(0, file.lastIndexOf('/src/') + '/src'.length);
    const target = source.startsWith('~/') ? resolve(src, source.slice(2)) : resolve(file, `../${source}`);
    const report = (message) => registerDiagnostic(node, 'error', message);

    if (!target.startsWith(`${src}/`)) return report('Code in src/ may not import from other folders of the project.');
    const [from, to] = [file, target].map((path) => layerOf(path.slice(src.length + 1)));
    if (from === undefined || to === undefined)
      return report('This folder has no layer yet: add it to lint/layers.js.');
    if (to < from)
      report(
        `${folderOf(file.slice(src.length + 1))} may not import from ${folderOf(target.slice(src.length + 1))}, ` +
          'which is a higher layer: take the value as an argument, or move it to a lower layer.',
      );
    if (to === from && folderOf(file.slice(src.length + 1)) !== folderOf(target.slice(src.length + 1)))
      report('Folders of the same layer may not import each other: move shared code to a lower layer.');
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

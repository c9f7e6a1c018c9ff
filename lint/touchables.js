import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

// A browser takes these from every component. On phones the older touchables let them fall, and screen readers do not know
// what kind of control they have found, or its state.
const dropped = {
  TouchableHighlight: /^(role|aria-(busy|checked|disabled|expanded|selected))$/,
  TouchableOpacity: /^role$/,
};

export const touchableAttributes = defineRule({
  query: ast('JSX_ATTRIBUTE'),
  run(node) {
    const component = node.parent.parent.name.text;
    if (dropped[component]?.test(node.name.text))
      registerDiagnostic(node, 'error', `Phones ignore this on ${component}: use accessibilityRole, or a Pressable.`);
  },
});

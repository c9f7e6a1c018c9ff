import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

// Attributes that work in browsers, but that these older touchables ignore on phones: a screen reader would announce
// neither the role nor the state.
const ignoredOnPhones = {
  TouchableHighlight: /^(role|aria-(busy|checked|disabled|expanded|selected))$/,
  TouchableOpacity: /^role$/,
};

export const touchableAttributes = defineRule({
  query: ast('JSX_ATTRIBUTE'),
  run(node) {
    const component = node.parent.parent.name.text;
    if (ignoredOnPhones[component]?.test(node.name.text))
      registerDiagnostic(
        node,
        'error',
        `Phones ignore this on ${component}: use accessibilityRole or accessibilityState, or a Pressable.`,
      );
  },
});

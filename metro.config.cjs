const path = require('node:path');
const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');

const src = path.join(__dirname, 'src/');

module.exports = mergeConfig(getDefaultConfig(__dirname), {
  resolver: {
    // Maps `~/` to src/, like tsconfig.json and vite.config.ts.
    resolveRequest: (context, name, platform) => context.resolveRequest(context, name.replace(/^~\//, src), platform),
  },
});

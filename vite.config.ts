import path from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

const here = import.meta.dirname;
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'];

/** Splits along the layers. Otherwise one chunk holds the messages of all languages, and another nearly all code. */
const chunks = [
  { name: 'messages', test: /src.resources.strings/, maxSize: 400_000 },
  { name: 'images', test: /imageData/ },
  { name: 'sdk', test: /src.sdk/ },
  { name: 'state', test: /src.state/ },
];

// Some machines set `NODE_ENV` to "production", but React's production build can't be tested.
if (process.env.VITEST) process.env.NODE_ENV = 'test';

export default defineConfig(({ mode }) => ({
  root: mode === 'test' ? here : path.join(here, 'dev/host'),
  plugins: [react()],
  define: { global: 'globalThis', __DEV__: mode !== 'production' },
  resolve: {
    extensions,
    mainFields: ['browser', 'module', 'main'],
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^~\//, replacement: path.join(here, 'src/') },
    ],
  },
  optimizeDeps: { rolldownOptions: { resolve: { extensions } } },
  // Keep the old files: open pages and running tests still load chunks of the build that they started with.
  build: {
    outDir: path.join(here, 'dist/web'),
    emptyOutDir: false,
    rolldownOptions: { output: { codeSplitting: { groups: chunks } } },
  },
  test: {
    include: ['{src,dev}/**/*.test.{ts,tsx}'],
    environment: 'happy-dom',
    isolate: false,
    // Only for tests that hang: a busy machine can slow a sound one down several times.
    testTimeout: 120_000,
    setupFiles: ['dev/testing/setup.ts'],
    server: { deps: { inline: [/react-native/] } },
  },
}));

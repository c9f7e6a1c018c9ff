// Runs `npm install` if node_modules differs from package-lock.json. Plain JavaScript, because no package exists yet.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import path from 'node:path';

const root = path.join(import.meta.dirname, '..');

function packagesIn(lockFile) {
  try {
    return JSON.parse(readFileSync(path.join(root, lockFile), 'utf8')).packages;
  } catch {
    return {};
  }
}

const { '': _project, ...wanted } = packagesIn('package-lock.json');
// npm writes this file last, so all packages count as missing after an interrupted installation.
const installed = packagesIn('node_modules/.package-lock.json');
const isMissing = ([name, { version, optional }]) => !optional && installed[name]?.version !== version;

if (Object.entries(wanted).some(isMissing)) {
  console.log('Installing packages (about 30 seconds)...');
  const install = 'npm install --no-save --include=dev --loglevel=error';
  const { status } = spawnSync(install, { cwd: root, shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(1);
}

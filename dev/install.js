// Installs packages if node_modules differs from package-lock.json. Plain JavaScript, because no package exists yet.
import { spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync, renameSync } from 'node:fs';
import { createServer } from 'node:net';
import path from 'node:path';
import { setTimeout } from 'node:timers/promises';

const root = path.join(import.meta.dirname, '..');
const wantedFile = path.join(root, 'package-lock.json');
/** npm writes this file last. Without it, all packages count as missing, because some may be incomplete. */
const installedFile = path.join(root, 'node_modules/.package-lock.json');
const previousFile = `${installedFile}.previous`;
const LOCK_PORT = 4099;
const MAX_WAIT_SECONDS = 600;

if (isPackageMissing()) {
  const lock = await lockInstallation();
  if (isPackageMissing()) install();
  lock.close();
}

function isPackageMissing() {
  const { '': _project, ...wanted } = packagesIn(wantedFile);
  const installed = packagesIn(installedFile);
  // Compiled packages are optional, because each system has its own. Check one of them: a container or WSL that shares
  // this folder may have installed those of another system.
  const compiled = `node_modules/@esbuild/${process.platform}-${process.arch}`;
  return Object.entries(wanted).some(
    ([name, { version, optional }]) => (!optional || name === compiled) && installed[name]?.version !== version,
  );
}

function packagesIn(lockFile) {
  try {
    return JSON.parse(readFileSync(lockFile, 'utf8')).packages;
  } catch {
    return {};
  }
}

/**
 * Waits while another terminal installs: two installations at once leave incomplete packages. The lock is a port, which
 * the system releases even if the process is killed. Another program may use it, so the wait ends after ten minutes.
 */
async function lockInstallation() {
  const lock = createServer();
  for (let seconds = 0; seconds < MAX_WAIT_SECONDS; seconds++) {
    try {
      await once(lock.listen(LOCK_PORT, '127.0.0.1'), 'listening');
      break;
    } catch ({ code }) {
      if (code !== 'EADDRINUSE') break;
    }
    if (seconds === 0) console.log(`Another terminal is installing packages, or uses port ${LOCK_PORT}. Waiting...`);
    await setTimeout(1_000);
  }
  return lock;
}

function install() {
  console.log('Installing packages (about 30 seconds)...');
  const isUpdate = existsSync(installedFile);
  // If the update is killed, packages may stay incomplete. They must not count as installed.
  if (isUpdate) renameSync(installedFile, previousFile);
  // `npm install` is faster, but keeps incomplete packages and fails on those of pnpm. `npm ci` deletes them all first.
  const command = isUpdate ? 'install --no-save' : 'ci';
  // After Ctrl-C, npm still cleans up. Keep the lock until it has ended.
  const ignoreInterrupt = () => {};
  process.on('SIGINT', ignoreInterrupt);
  const options = { cwd: root, shell: true, stdio: 'inherit' };
  const { status } = spawnSync(`npm ${command} --include=dev --loglevel=error`, options);
  process.off('SIGINT', ignoreInterrupt);
  if (status === 0) return;
  if (isUpdate) renameSync(previousFile, installedFile); // npm has undone the update.
  process.exit(1);
}

import { escapeHtml, type PublicCall, page } from '../http';
import { findShareable } from '../lists/sharing';
import type { Routes } from '../route';
import { find } from '../world';

/** The web page of a shared list. The list's link opens it if there is no app, or if the app doesn't have the list. */
export const sharedListPages: Routes<PublicCall> = {
  'GET *': ({ world }, shareId) => {
    const link = findShareable(world, shareId);
    const list = link && find(world.lists, link.ownerListId);
    if (!list || link.effectiveStatus !== 'ACTIVE') return renderPage('This link no longer works', [], 404);
    const open = Object.values(list.items).filter(({ completed }) => !completed);
    return renderPage(
      list.listName,
      open.map(({ name }) => name),
    );
  },
};

function renderPage(title: string, names: readonly string[], status = 200) {
  const heading = escapeHtml(title);
  const items = names.map((name) => `<li>${escapeHtml(name)}</li>`).join('');
  return page(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${heading}</title><body style="margin:2rem;font:1rem/1.5 system-ui"><h1>${heading}</h1><ul>${items}</ul></body></html>`,
    status,
  );
}

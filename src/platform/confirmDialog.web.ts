/*
 * Builds a modal dialog element for each question and resolves the promise to whether the customer
 * confirmed. Both buttons and Escape lead to the dialog's close event, whose handler removes the
 * element and reads the answer from `returnValue`. The styles are part of the dialog, so they
 * leave the page with it.
 */
import type { ShowConfirmDialog } from './interfaces';

/** Doesn't use `window.confirm`, which has fixed captions and blocks the page. */
export const showConfirmDialog: ShowConfirmDialog = ({ title, message, confirm, cancel }) =>
  new Promise((resolve) => {
    const dialog = document.createElement('dialog');
    dialog.setAttribute('role', 'alertdialog');
    // Without a title, the message also serves as the name that screen readers announce.
    dialog.setAttribute('aria-label', title || message);
    // `close` stores its argument as `returnValue`, which is a string: confirming gives "true",
    // cancelling "false".
    const choose = (caption: string, isConfirmed: boolean) =>
      createElement('button', caption, () => dialog.close(String(isConfirmed)));
    dialog.append(
      createElement('style', dialogCss),
      ...(title ? [createElement('h2', title)] : []),
      createElement('p', message),
      choose(cancel, false),
      choose(confirm, true),
    );
    // The dialog closes when Escape goes down. Without this, releasing the key would also close the layer below.
    dialog.oncancel = () =>
      document.addEventListener('keyup', (event) => event.stopPropagation(), { capture: true, once: true });
    dialog.onclose = () => {
      dialog.remove();
      // Escape sets no `returnValue`, so it counts as cancelling: only the exact string "true"
      // confirms.
      resolve(dialog.returnValue === 'true');
    };
    document.body.append(dialog);
    // Must follow `append`: `showModal` throws for an element that isn't in the document.
    dialog.showModal();
    // Browsers scroll to the first button.
    dialog.scrollTop = 0;
  });

function createElement(tag: string, text: string, onClick?: () => void): HTMLElement {
  const element = document.createElement(tag);
  // Inserts plain text, so markup in a title or message shows up as typed instead of becoming
  // elements.
  element.textContent = text;
  if (onClick) element.onclick = onClick;
  return element;
}

/** Uses `rem`, so that the dialog follows the customer's text size. */
const dialogCss = `
  dialog[role=alertdialog] {
    box-sizing: border-box; width: min(17rem, 90vw); padding: 1.25rem 0 0; overflow: hidden auto;
    border: 0; border-radius: 14px; background: white; color: black; text-align: center; font: 0.8125rem/1.4 system-ui;
  }
  dialog[role=alertdialog][open] { display: flex; flex-wrap: wrap; }
  dialog[role=alertdialog]::backdrop { background: rgba(0, 0, 0, 0.3); }
  dialog[role=alertdialog] h2, dialog[role=alertdialog] p {
    box-sizing: border-box; width: 100%; margin: 0; padding: 0 1rem; overflow-wrap: anywhere;
  }
  dialog[role=alertdialog] p { white-space: pre-line; }
  dialog[role=alertdialog] h2 { padding-bottom: 0.25rem; font-size: 1.0625rem; line-height: 1.3; }
  dialog[role=alertdialog] button {
    flex: 1; min-height: 44px; margin-top: 1.125rem; padding: 0.5rem; border: solid #d4d4d8; border-width: 1px 0 0;
    background: none; color: #1a6fd4; font: 1.0625rem/1.3 system-ui; cursor: pointer;
  }
  dialog[role=alertdialog] button:first-of-type { border-inline-end-width: 1px; font-weight: 600; }
`;

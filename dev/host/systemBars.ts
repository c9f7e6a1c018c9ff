/** Shows a status bar and a home indicator above the screen, as on a phone. */
export function showSystemBars(): void {
  document.documentElement.classList.add('bars');
  document.body.insertAdjacentHTML(
    'beforeend',
    `<div class="statusBar" aria-hidden="true">
      <span>9:41</span>
      <svg width="50" height="13" fill="currentColor">
        <rect y="8" width="3" height="4" rx="1" /><rect x="4.7" y="6" width="3" height="6" rx="1" />
        <rect x="9.4" y="3.5" width="3" height="8.5" rx="1" /><rect x="14" y="1" width="3" height="11" rx="1" />
        <rect x="24.5" y="1" width="22" height="11" rx="3.5" fill="none" stroke="currentColor" opacity="0.45" />
        <rect x="26.5" y="3" width="16" height="7" rx="2" /><rect x="48" y="4.5" width="1.5" height="4" rx="0.75" opacity="0.45" />
      </svg>
    </div>
    <div class="homeIndicator" aria-hidden="true"></div>`,
  );
}

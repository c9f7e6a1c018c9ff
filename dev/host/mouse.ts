/** In pixels. */
const MAX_TAP_MOVEMENT = 8;

/** Lets the mouse drag like a finger on a phone. */
export function treatMouseAsFinger(): void {
  let start = { x: 0, y: 0 };
  let hasDragged = false;
  let carousel: Element | undefined;
  let scrollLeft = 0;
  const listen = (type: 'mousedown' | 'mousemove' | 'mouseup' | 'click', handle: (event: MouseEvent) => void) =>
    addEventListener(type, handle, true);

  // Otherwise a short drag selects text, and the next one moves that text instead of the page. Safari only knows this
  // name of the property.
  document.body.style.webkitUserSelect = 'none';

  listen('mousedown', ({ x, y, target }) => {
    start = { x, y };
    carousel = findAround(target, isCarousel);
    scrollLeft = carousel?.scrollLeft ?? 0;
  });
  // Browsers only scroll carousels by touch, touchpad, or wheel and Shift key.
  listen('mousemove', ({ x, buttons }) => {
    if (carousel && buttons > 0) carousel.scrollLeft = scrollLeft + start.x - x;
  });
  listen('mouseup', ({ x, y }) => {
    hasDragged = Math.hypot(x - start.x, y - start.y) > MAX_TAP_MOVEMENT;
    // The click follows at once. Later ones come from the keyboard or from another press.
    setTimeout(() => {
      hasDragged = false;
    });
  });
  // Browsers send a click even after a drag: swiping a row would open its name for editing.
  listen('click', (event) => {
    if (hasDragged) event.stopPropagation();
  });
  // The content of some sheets only scrolls once a finger has dragged the sheet up. A wheel can't do that.
  addEventListener('wheel', ({ target, deltaY, buttons }) => {
    const isDragging = buttons > 0; // An item that is being moved also locks its list.
    const content = isDragging ? undefined : findAround(target, isLocked);
    if (content) content.scrollTop += deltaY;
  });
}

const isCarousel = (element: Element) =>
  element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto';

/** Whether it is a `ScrollView` whose scrolling is disabled. */
const isLocked = (element: Element) =>
  element.scrollHeight > element.clientHeight && getComputedStyle(element).touchAction === 'none';

/** Returns the innermost match that contains `target`. */
function findAround(target: EventTarget | null, matches: (element: Element) => boolean): Element | undefined {
  let element = target instanceof Element ? target : null;
  while (element && !matches(element)) element = element.parentElement;
  return element ?? undefined;
}

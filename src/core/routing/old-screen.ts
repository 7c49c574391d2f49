import { calm } from './slide';

/** What would begin anew in a copy. */
const alive = 'iframe, video, audio';

/** What a copy lacks: how far the part was scrolled, and what was drawn on it. */
function complete(copy: Element | undefined, part: Element): void {
  const { scrollTop: top, scrollLeft: left } = part;
  if (top || left) copy?.scrollTo({ top, left, behavior: 'instant' });
  if (copy instanceof HTMLCanvasElement && part instanceof HTMLCanvasElement && part.width && part.height)
    copy.getContext('2d')?.drawImage(part, 0, 0);
}

/**
 * The screen that the customer leaves stays where it was scrolled to, behind the app, until the next one has covered it:
 * a picture of it, out of reach for fingers and screen readers. Gives back what takes it away.
 */
export function leaveInSight(): () => void {
  const app = document.querySelector('app');
  if (!app || calm() === 0) return () => {};
  const copy = app.cloneNode(true) as HTMLElement;
  const parts = copy.querySelectorAll('*');
  for (const one of copy.querySelectorAll(alive)) one.remove();
  // Of radio buttons with one name only one can be on: that of the picture.
  for (const one of copy.querySelectorAll('[name]')) one.removeAttribute('name');
  copy.style.marginTop = `${-scrollY}px`;
  const picture = document.createElement('div');
  picture.className = 'old-screen';
  picture.inert = true;
  picture.append(copy);
  app.after(picture);
  app.querySelectorAll('*').forEach((part, index) => complete(parts[index], part));
  return () => picture.remove();
}

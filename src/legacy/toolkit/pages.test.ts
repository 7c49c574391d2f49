/*
 * Drives page changes over two pages and checks which one is marked as active, what each page
 * hears and in what order, and which transition classes remain. Every test starts with "home"
 * shown and an empty `heard`, which the listeners on both pages fill. The page elements are made
 * anew each time, which matters because initialisation is remembered by element.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { pages } from './pages';

let heard: string[];

beforeEach(() => {
  document.body.innerHTML = `
    <main id="home" data-role="page" class="ui-page-active" tabindex="0"></main>
    <main id="cards" data-role="page"></main>`;
  heard = [];
  for (const page of document.querySelectorAll('main')) {
    for (const name of ['pageinit', 'pagebeforeshow', 'pageshow', 'pagehide']) {
      page.addEventListener(name, () => heard.push(`${page.id} ${name}`));
    }
  }
});

it('shows one page at a time, tells both and leaves the address alone', () => {
  location.hash = 'route';
  pages.change('cards');
  expect([...document.querySelectorAll('.ui-page-active')].map(({ id }) => id)).toEqual(['cards']);
  expect(document.activeElement).toBe(pages.activePage);
  expect(location.hash).toBe('#route');

  pages.change('home');
  pages.change('cards', { transition: 'slide' });
  // "home" gets its `pageinit` only when it is first changed to, although it was showing from the
  // start. The second visit to "cards" has none.
  expect(heard).toEqual([
    ...['cards pageinit', 'cards pagebeforeshow', 'home pagehide', 'cards pageshow'],
    ...['home pageinit', 'home pagebeforeshow', 'cards pagehide', 'home pageshow'],
    ...['cards pagebeforeshow', 'home pagehide', 'cards pageshow'],
  ]);
});

it('leaves no trace of a transition, even of one that was cut short', async () => {
  const classes = () => [...document.querySelectorAll('main')].map(({ className }) => className);
  const ends: (() => void)[] = [];
  vi.spyOn(Element.prototype, 'getAnimations').mockImplementation(() => [
    { finished: new Promise<void>((resolve) => ends.push(resolve)) } as unknown as Animation,
  ]);

  pages.change('cards', { transition: 'slide' });
  expect(classes()).toEqual(['slide out', 'ui-page-active slide in']);

  const endFirst = ends.splice(0);
  pages.change('home', { transition: 'slide', direction: 'reverse' });
  // The second change has already cleared the first one's classes. This late end must do nothing,
  // or it would strip classes from the transition now running; the timeout below gives its
  // promises time to settle.
  endFirst.forEach((end) => end());
  await new Promise((resolve) => setTimeout(resolve));
  expect(classes()).toEqual(['ui-page-active slide reverse in', 'slide reverse out']);

  ends.forEach((end) => end());
  await vi.waitFor(() => expect(classes()).toEqual(['ui-page-active', '']));
});

it('stays where it is when the page is unknown', () => {
  const failed = vi.fn();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  document.addEventListener('pagechangefailed', failed, { once: true });
  pages.change('nowhere');
  expect(failed).toHaveBeenCalledOnce();
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('nowhere'));
  expect(pages.activePage?.id).toBe('home');
});

// Two triggers and then a change make one `pageinit`; the unknown id is passed over without an
// error.
it('initialises a page once, however that came about', () => {
  pages.trigger('cards', 'pageinit');
  pages.trigger('cards', 'pageinit');
  pages.trigger('nowhere', 'pageinit');
  pages.change('cards');
  expect(heard.filter((event) => event.endsWith('pageinit'))).toEqual(['cards pageinit']);
});

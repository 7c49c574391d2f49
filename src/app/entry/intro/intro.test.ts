/*
 * Runs showIntro on the real markup of the page, once per query, and compares texts, hidden
 * sections, picture names and body classes. A row lists only what matters to it, since
 * toMatchObject ignores properties that it leaves out.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, it, vi } from 'vitest';
import { showIntro } from './intro';

const body = readFileSync('src/app/entry/intro/intro.html', 'utf8').replace(/<head>.*<\/head>/s, '');
const zh = { content: { title: '<b>新</b>' } };

afterEach(() => vi.unstubAllGlobals());

it.each([
  ['', { title: "What's new", skip: 'Skip', hidden: ['additionalSection'], classes: '' }],
  ['?locale=de&region=SG', { title: "What's new", hidden: ['additionalSection'] }],
  ['?locale=&region=UK', { skip: 'Skip', hidden: ['additionalSection', 'timesectionSec'] }],
  ['?locale=pl&region=PL', { pictures: ['hero-pl.jpg', 'section-five-crop.jpg'], classes: 'pl' }],
  [
    '?locale=zh&region=TW',
    {
      title: '<b>新</b>',
      skip: '',
      hidden: [],
      pictures: ['hero-zh.jpg', 'section-five-crop-zh.jpg'],
      classes: 'bgColorV2',
    },
  ],
  ['?locale=en&region=TW', { hidden: [], pictures: ['hero.jpg', 'section-five-crop.jpg'] }],
])('shows for the address %j: %j', (query, expected) => {
  // Only zh has a table here, so de and pl fall back to English. That table lacks Btn_Skip, which
  // leaves the element as empty as the markup has it.
  vi.stubGlobal('introContent', { zh });
  document.documentElement.innerHTML = body;
  showIntro(query);

  const textOf = (key: string) => document.querySelector(`[data-langkey=${key}]`)?.textContent;
  const pictureOf = (id: string) => document.querySelector<HTMLImageElement>(`#${id}`)?.src.split('/').at(-1);
  // An element with additionalSection-prop does not count as hidden, even while it keeps
  // displayNone.
  expect({
    title: textOf('title'),
    skip: textOf('Btn_Skip'),
    hidden: [...document.querySelectorAll('.displayNone:not(.additionalSection-prop)')].map(({ id }) => id),
    pictures: ['hero', 'sectionfive'].map(pictureOf),
    classes: document.body.className,
  }).toMatchObject(expected);
});

// afterEach has removed introContent by now, so even zh gets the English title.
it('does without the content script', () => {
  document.documentElement.innerHTML = body;
  showIntro('?locale=zh');
  expect(document.querySelector('h1')?.textContent).toBe("What's new");
});

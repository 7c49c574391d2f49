/** What a customer can do on a screen, in the order of somebody who only wants to come to the end. */
import { choose, fillIn, tick } from './filling';
import type { Move } from './move';
import { off, type Screen, wordsOf } from './screen';

export function movesOn(screen: Screen): readonly Move[] {
  const questions = questionsOn(screen);
  const fillInAll = (selector: string) =>
    screen.find<HTMLInputElement>(selector).flatMap((field) => fillIn(field, screen.heading));
  return [
    ...fillInAll('input:not([enterkeyhint=search]), textarea'),
    ...screen.find<HTMLSelectElement>('select').flatMap(choose),
    ...questions.flatMap(([first = []]) => first),
    // The page's own button comes after all that it may wait for. What it doesn't wait for can be left out.
    ...tapsOn(screen, '.button:not(.button-quiet, [data-rank]:not([data-rank=primary]))', true),
    ...screen.find<HTMLInputElement>('input').flatMap(tick),
    ...tapsOn(screen, '[role=checkbox][aria-checked=false]'),
    ...tapsOn(screen, '.field-box:not(.filled)'),
    ...tapsOn(screen, '[list-row], .lv-row, [role=button], li button'),
    // The first answer may not lead on.
    ...questions.flatMap(([, ...others]) => others),
    ...fillInAll('[enterkeyhint=search]'),
    ...tapsOn(screen, 'button:not([aria-pressed], .icon-button, .field-box), a[href^="#"]'),
  ];
}

/** What leads back or aside, and the keys of what he types. */
const beside = /^(?:back|cancel|close|home|menu|not now|later|sign off|call|share|help)\b/i;
const parts = 'page-header, back-button, key-pad, [role=tab]';

const tapsOn = (screen: Screen, selector: string, isAsked = false): readonly Move[] =>
  screen
    .find(selector)
    .filter(
      (one) =>
        one.matches('button, a, [role=button], [role=checkbox]') && !one.matches(off) && !one.closest(parts),
    )
    .map((one) => tap(one, isAsked))
    .filter(({ place }) => !beside.test(place));

function tap(element: HTMLElement, isAsked = false): Move {
  const words = wordsOf(element) || (element.ariaLabel ?? '');
  const label = [...element.querySelectorAll('small, span')].map(wordsOf).find(Boolean);
  return { words: `taps "${words}"`, place: label ?? words, isAsked, make: () => element.click() };
}

/** The answers that can be tapped, of each question that has none yet. */
function questionsOn(screen: Screen): readonly (readonly Move[])[] {
  const answers = screen.find('[aria-pressed]');
  const groupOf = (answer: Element) => answer.closest('table') ?? answer.parentElement;
  return [...new Set(answers.map(groupOf))]
    .map((group) => answers.filter((one) => groupOf(one) === group))
    .filter((group) => !group.some((one) => one.matches('[aria-pressed=true]')))
    .map((group) => group.filter((one) => !one.matches(off)).map(answer));
}

function answer(element: HTMLElement): Move {
  const move = tap(element);
  const question = element.closest('[role=group]')?.ariaLabel;
  const words = question ? `${move.words} to "${question}"` : move.words;
  return { ...move, words, place: words };
}

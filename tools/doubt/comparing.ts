/** Two walks along one road, side by side. */
import { type Doubt, newWord } from './doubts';
import type { Road, Scene } from './road';

const withoutFigures = (words = '') => words.replace(/-?\d[\d\s.,]*/g, '0');

/** Up to where he comes to another page, or does another thing: what follows says nothing of the bank. */
export function upToParting(plain: Road, other: Road): Road {
  const parting = other.scenes.findIndex(({ page, move }, index) => {
    const usual = plain.scenes[index];
    return page !== usual?.page || withoutFigures(move) !== withoutFigures(usual.move);
  });
  return parting < 0 ? other : { ...other, scenes: other.scenes.slice(0, parting + 1) };
}

/** Its sentences. */
const phrasesIn = ({ lines }: Scene) =>
  lines.flatMap((line) => line.replace(/([.!?]) /g, '$1\n').split('\n'));

export interface Phrase {
  readonly words: string;
  readonly scene: Scene;
}

const withoutClock = (words: string) => words.replace(/\d?\d:\d\d(?::\d\d)?/g, '0:00');

/** What only reads as the bank now has it, such as another name or figure, is not new. */
export function newPhrases(
  plain: readonly Scene[],
  other: readonly Scene[],
  { kind, before }: Doubt,
): readonly Phrase[] {
  const plainly = ['none', 'other', 'same'].includes(kind) ? withoutFigures : withoutClock;
  const asTold = (words: string) =>
    plainly(before.reduce((text, name) => text.replaceAll(name, newWord), words));
  const known = new Set(plain.flatMap(phrasesIn).map(asTold));
  const found = new Map<string, Phrase>();
  for (const scene of other)
    for (const words of phrasesIn(scene))
      if (!known.has(asTold(words)) && !found.has(asTold(words))) found.set(asTold(words), { words, scene });
  return [...found.values()];
}

/** Where he reads or does something, for the report. */
export const on = ({ lines: [title], page }: Scene) => `on "${title}" (${page})`;

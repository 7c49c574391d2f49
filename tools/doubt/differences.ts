/** What is different on a road where the bank has said one thing otherwise, and what of that nobody should meet. */
import { newPhrases, on, type Phrase, upToParting } from './comparing';
import { type Doubt, newWord } from './doubts';
import { brokenRequests, deciding, repeatedRequests } from './requests';
import type { Road } from './road';

export interface Difference {
  /** Nobody should meet it, whatever the bank says. */
  readonly isFault: boolean;
  readonly words: string;
}

/** What the app may say where it hasn't heard. */
const admits = /can['’]t (?:show|be shown|tell|say)|don['’]t know|could(?:n['’]t| not)|try again|went wrong/i;
const deniesAny =
  /\b(?:no(?!\.)|none|never)\b|\bhave nothing\b|\bnothing (?:is|to|matches)\b|(?:do|have|has|are|is)(?:n['’]t| not) (?:have|any|got)\b/i;
const isZero = /(?:^|[^\d.,])0(?:[.,]0+)?(?![\d.,]|\s\d)/;
const isNoWord = /\b(?:undefined|null|NaN|Infinity|Invalid Date)\b|\[object |\{\{|\b\w+_\w+\b|^[A-Z]{4,}$/;

export function differences(plain: Road, whole: Road, doubt: Doubt): readonly Difference[] {
  const other = upToParting(plain, whole);
  const faults = [
    ...newErrors(plain, whole),
    ...wrongWords(plain, other, doubt),
    ...wrongOutcome(plain, other, doubt),
    ...brokenRequests(plain, whole),
    ...repeatedRequests(plain, other),
    ...deadEnds(plain, other),
  ];
  if (faults.length > 0) return [...new Set(faults)].map((words) => ({ isFault: true, words }));
  const words = firstChange(plain, other, doubt);
  return words ? [{ isFault: doubt.kind === 'same', words }] : [];
}

const newErrors = (plain: Road, other: Road) => other.errors.filter((error) => !plain.errors.includes(error));

/** Words that are none, and those that deny what was there before. */
function wrongWords(plain: Road, other: Road, doubt: Doubt): readonly string[] {
  const { kind, service } = doubt;
  // What is done, though the app hasn't heard of it, may well be gone from a list.
  const isDone = kind === 'open' && deciding(plain)?.service === service;
  const mayDeny = kind === 'none' || kind === 'other' || isDone;
  const wrong = newPhrases(plain.scenes, other.scenes, doubt).filter(({ words, scene }) => {
    if (isNoWord.test(words) || words.includes(newWord)) return true;
    // A page that tells of a failure may say that nothing has changed.
    if (mayDeny || scene.tone === 'negative' || admits.test(words)) return false;
    return deniesAny.test(words) || isZero.test(words);
  });
  return [...new Set(wrong.map(({ scene }) => scene))].map((scene) => {
    const read = wrong.filter((one) => one.scene === scene);
    return `Reads ${quoted(read)} ${on(scene)}`;
  });
}

/** Where its answer is lost, the app may have asked the bank how things stand. */
function wrongOutcome(plain: Road, other: Road, { service, kind }: Doubt): readonly string[] {
  const end = other.scenes.at(-1);
  if (!end || kind === 'open' || deciding(plain)?.service !== service) return [];
  const isGranted = kind !== 'no';
  if (end.tone !== (isGranted ? 'negative' : 'positive')) return [];
  return [`Ends ${on(end)}, though the bank has ${isGranted ? '' : 'not '}said yes`];
}

/** He stands on a page that used to lead on, and nothing there tells him why. */
function deadEnds(plain: Road, other: Road): readonly string[] {
  return other.scenes.flatMap((scene) => {
    if (scene.isWaiting) return [`Waits for ever ${on(scene)}`];
    const usual = plain.scenes.filter(({ page }) => page === scene.page);
    const known = usual.flatMap(({ lines }) => lines);
    const isExplained = scene.lines.some((line) => !known.includes(line));
    const isNew = scene.isDeadEnd && usual.length > 0 && !usual.some(({ isDeadEnd }) => isDeadEnd);
    return isNew && !isExplained ? [`Stands still ${on(scene)}`] : [];
  });
}

/** What he reads where the two roads part. */
function firstChange(plain: Road, other: Road, doubt: Doubt): string | undefined {
  const [first] = newPhrases(plain.scenes, other.scenes, doubt);
  const scene = first?.scene ?? other.scenes.at(-1);
  if (!scene) return undefined;
  const usual = plain.scenes[other.scenes.indexOf(scene)];
  const added = newPhrases(plain.scenes, [scene], doubt);
  const lost = usual?.page === scene.page ? newPhrases([scene], [usual], doubt) : [];
  if (added.length > 0)
    return `Reads ${quoted(added)}${lost.length > 0 ? ` in place of ${quoted(lost)}` : ''} ${on(scene)}`;
  if (usual?.page !== scene.page) return `Comes to "${scene.lines[0]}" (${scene.page})`;
  return lost.length > 0 ? `No longer reads ${quoted(lost)} ${on(scene)}` : undefined;
}

const mostQuoted = 4;

const quoted = (phrases: readonly Phrase[]) =>
  phrases
    .slice(0, mostQuoted)
    .map(({ words }) => `"${words}"`)
    .join(', ') + (phrases.length > mostQuoted ? ` and ${phrases.length - mostQuoted} more` : '');

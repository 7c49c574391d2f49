/** What a new password has to be, and how far the one that is typed has come. */
import { KT } from '#legacy/record/record';
import { passwordProblem } from '#legacy/runtime/steps/new-password';
import { elementWithId } from '#legacy/toolkit/elements';
import { texts } from './texts';

interface Rule {
  /** What the password has to match. */
  readonly regex: string;
  /** How strong it is while this is the first rule that it breaks. */
  readonly weight: number;
  /** What to do about it. */
  readonly hintsContent: string;
}

const strongest = 3;

/** The market's rules, and one that nothing breaks: its hint shows when all is well. */
export const regexArray = (): readonly Rule[] => [
  ...(KT.getPasswordRegexRules() ?? []),
  { regex: '', weight: strongest, hintsContent: texts.isGood },
];

function findBroken(password: string): Rule | undefined {
  const rule = regexArray().find(({ regex }) => !new RegExp(regex).test(password));
  const problem = rule ? undefined : passwordProblem(password);
  return problem ? { regex: '', weight: strongest - 1, hintsContent: problem } : rule;
}

export const isAcceptable = (password: string): boolean => password !== '' && !findBroken(password);

/** Shows how strong the password in the field is and what it still needs. Answers the strength. */
export function renderInlineTips({ value }: HTMLInputElement): number {
  const rule = findBroken(value) ?? regexArray().at(-1);
  const strength = rule?.weight ?? strongest;
  _renderBar(strength, rule?.hintsContent ?? '', isAcceptable(value));
  return strength;
}

function _renderBar(strength: number, hint: string, isComplete: boolean): void {
  const bar = elementWithId('pwdStrength', HTMLElement);
  if (bar) Object.assign(bar.dataset, { strength, complete: isComplete });
  document.getElementById('pwdHint')?.replaceChildren(hint);
}

import { signal } from '@angular/core';
import { Subject } from 'rxjs';
import type { Signs } from '#base/money';
import { isSame } from '#base/same';
import type { Selection } from '../../primitives/core/selection';
import type { WidgetEvent } from '../core/event-types';
import type { StepEvent, StepReport, WizardEvent } from './reports';
import {
  changesFlow,
  chosen,
  isAnswered,
  isForFooter,
  isShown,
  type Question,
  type Step,
  textOf,
} from './step';
import { answerFrom, asTyped, decimalsOf, formatted } from './typed-answer';

/** A step's index, then those of a field in its group and of a field in that one's. */
export type Path = readonly [step: number, ...fields: number[]];

const choiceOf = ({ clickedItems, clickedItem, selected }: Selection) =>
  clickedItems ?? (selected ? clickedItem : undefined);

function changed(list: readonly Step[] = [], [at, ...deeper]: readonly number[], change: Step): Step[] {
  const anew = (one: Step) =>
    deeper.length > 0
      ? { ...one, fieldGroup: changed(one.fieldGroup, deeper, change) }
      : { ...one, ...change };
  return list.map((one, index) => (index === at ? anew(one) : one));
}

/**
 * What the customer does goes in; steps and reports come out. It records answers and never decides what is asked
 * next: the page does, by giving steps anew. It knows no element, and changes no record that it was given.
 */
export class Conversation {
  readonly steps = signal<readonly Step[]>([]);
  readonly reports = new Subject<WidgetEvent<WizardEvent>>();
  /** What holds for the steps that say nothing of it. */
  usual: Pick<Step, 'mandatory' | 'regex'> = {};

  /** What stands in the footer and was not sent yet, by the step's id. */
  private readonly drafts = new Map<string | undefined, string>();
  private readonly chosenOnce = new Set<string>();
  private reopened?: Step;
  /** The page's last word, until it has an answer to take or to refuse. */
  private given?: readonly Step[];

  /** The step that the customer is at: the one being corrected, else the newest. */
  get current(): number {
    const steps = this.steps();
    const corrected = steps.findIndex((step) => this.isReopened(step));
    return corrected >= 0 ? corrected : steps.map(isShown).lastIndexOf(true);
  }

  /** The step that the footer is for; -1 if none is. */
  get inFooter(): number {
    const steps = this.steps();
    const waits = (step?: Step) => step && isShown(step) && isForFooter(step) && !isAnswered(step);
    if (waits(steps[this.current])) return this.current;
    return steps.some((step) => this.isReopened(step)) ? -1 : steps.findIndex(waits);
  }

  /** A provider repeats its steps whenever anything on its road changes, which must not undo what is under way. */
  take(steps: readonly Step[]): void {
    if (!isSame(steps, this.given)) this.steps.set(steps);
    this.given = steps;
  }

  at([index, ...fields]: Path): Step {
    const step: Question | undefined = this.steps()[index];
    return fields.reduce((question, field) => question?.fieldGroup?.[field], step) ?? {};
  }

  /** One choice answers its step; several go on until they are confirmed. */
  selectionUpdated(selection: Selection, index: number, group?: number): void {
    const path: Path = group === undefined ? [index] : [index, group];
    if (!this.choose(selection, path)) return;
    if (group !== undefined)
      this.change([index], { values: this.at([index]).fieldGroup?.flatMap(({ values }) => values ?? []) });
    else if (!selection.clickedItems) this.change([index], { isInputGiven: 'true' });
    this.answer(index);
  }

  selectionUpdatedforAddressGroup(selection: Selection, path: Path, withAllData?: boolean): void {
    if (this.choose(selection, path) && withAllData && selection.clickedItems)
      this.answer(path[0], 'multipleCheckboxClicked');
  }

  updateValueChecked({ key, checked }: { key: string; checked?: boolean }, index: number): void {
    const step = this.at([index]);
    const { options = [] } = step;
    const value = options.find((option) => (option.key ?? option.value) === key)?.value;
    if (value === undefined) return;
    const before = step.values ?? options.filter((option) => option.checked).map((option) => option.value);
    const values = checked ? [...new Set([...before, value])] : before.filter((other) => other !== value);
    this.change([index], chosen(step, values));
    this.answer(index, 'iconClicked', key);
  }

  checkBoxClicked(checked: boolean | undefined, index: number): void {
    this.change([index], { radioOption: { ...this.at([index]).radioOption, checked } });
    this.submit('checkBoxClicked', index);
  }

  /** The old answer stands in the footer until something is typed. */
  inputValue(step: Step): string {
    return this.drafts.get(step.fieldId) ?? asTyped(step);
  }

  /** Nothing for a text that may not be sent. */
  answerFrom(step: Step, typed: string, signs: Signs): string | undefined {
    return answerFrom({ ...this.usual, ...step }, typed, signs);
  }

  doValueChange(text: string, step: Step): void {
    this.drafts.set(step.fieldId, text);
  }

  /** The box of an amount in the footer was left. */
  currencyValueSeparator(index: number, signs: Signs): void {
    const step = this.at([index]);
    if (isAnswered(step)) return;
    const value = formatted(step, this.inputValue(step), signs);
    this.doValueChange(value, step);
    if (decimalsOf(step)) this.change([index], { value });
    this.reports.next({ type: 'inputUpdated', payload: { option: { value }, index } });
  }

  /** Sends what stands in the footer, if it may be sent, and says whether it was. */
  arrowClicked(index: number, signs: Signs, cause?: Event): boolean {
    const step = this.at([index]);
    const typed = this.inputValue(step);
    const value = this.answerFrom(step, typed, signs);
    if (value === undefined || isAnswered(step)) return false;
    this.drafts.delete(step.fieldId);
    const { options } = chosen(step, typed);
    this.change([index], { value, options, isInputGiven: 'true' });
    this.answer(index, 'iconClicked', undefined, cause);
    return true;
  }

  /** Something was typed into a field of a group. */
  fieldChanged(value: string, path: Path): void {
    if (!this.at(path).readonly) this.change(path, { value });
  }

  /** Such a field was left. The lines of an address are reported only `withAllData`. */
  fieldLeft(path: Path, signs: Signs, withAllData?: boolean): void {
    const [index, ...fields] = path;
    const field = this.at(path);
    this.fieldChanged(formatted(field, textOf(field), signs), path);
    if (fields.length > 1 || this.at([index]).type === 'multiple') this.report('inputUpdated', [index]);
    else if (withAllData) this.report('addressInputUpdated', [index]);
  }

  /**
   * The step's button, which confirms what it has; a submit button stays until the page takes it away. What was typed
   * into the footer goes first. Where that may not be sent, or leads to other questions, the customer stays there.
   */
  press(
    type: 'addressEventclick' | 'submitData' | 'tapButton',
    index: number,
    signs: Signs,
    cause?: Event
  ): void {
    const { fieldId } = this.at([index]);
    if (this.isTyping && !this.arrowClicked(this.inFooter, signs, cause)) return;
    if (this.at([index]).fieldId !== fieldId || !isShown(this.at([index]))) return;
    if (type === 'addressEventclick') this.change([index], { isInputGiven: 'true' });
    this.submit(type, index, cause);
  }

  /** A tap on an answer opens its step again; on one that is marked as wrong, it asks why. */
  editIconClickedPayLoad(index: number, cause?: Event): void {
    const step = this.at([index]);
    const type = step.iseditlabel === false ? 'infoIconClicked' : 'editIconClicked';
    if (type === 'editIconClicked') {
      this.reopened = step;
      this.change([index], { isInputGiven: 'false', animationEnabled: false });
    }
    this.reports.next({ type, originalEvent: cause, payload: step.fieldId });
  }

  tapLabel(text: string | undefined, cause?: Event): void {
    this.reports.next({ type: 'tapLabel', originalEvent: cause, payload: text });
  }

  /** Tells the page of a step or of one of its fields. */
  report(type: StepEvent, path: Path, originalEvent?: Event, more?: object): void {
    const { fieldId = this.at([path[0]]).fieldId, title, helpTitle } = this.at(path);
    // A heading needs no id, and yet has to be among the steps that the page gives back.
    const named = this.steps().map((step, index) => [step.fieldId ?? `step-${index}`, step] as const);
    const payload: StepReport = { fields: Object.fromEntries(named), fieldId, title, helpTitle, ...more };
    this.reports.next({ type, originalEvent, payload: structuredClone(payload) });
  }

  private get isTyping(): boolean {
    const step = this.steps()[this.inFooter];
    return step !== undefined && (Boolean(this.drafts.get(step.fieldId)) || this.isReopened(step));
  }

  private answer(index: number, type: StepEvent = 'iconClicked', key?: string, cause?: Event): void {
    const event = changesFlow(this.at([index])) ? 'fieldFlowChange' : type;
    this.submit(event, index, cause, { radioGroupFieldId: key });
  }

  /** Reports what the page may refuse, by giving the old steps again. */
  private submit(type: StepEvent, index: number, cause?: Event, more?: object): void {
    this.given = undefined;
    this.report(type, [index], cause, more);
  }

  /** Says whether anything was chosen. */
  private choose(selection: Selection, path: Path): boolean {
    const choice = choiceOf(selection);
    const step = this.at([path[0]]);
    const place = [step.fieldId, path[1]].join();
    // Chips that are drawn again tell of the old answer as their default, which would close its step at once.
    const isOld = selection.defaultSelected && (this.chosenOnce.has(place) || this.isReopened(step));
    if (choice === undefined || isOld) return false;
    this.chosenOnce.add(place);
    this.change(path, chosen(this.at(path), choice));
    return true;
  }

  private isReopened(step: Step): boolean {
    return (
      Boolean(this.reopened) && step.fieldId === this.reopened?.fieldId && isShown(step) && !isAnswered(step)
    );
  }

  private change(path: Path, change: Step): void {
    this.steps.update((steps) => changed(steps, path, change));
  }
}

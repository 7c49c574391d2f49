/*
 * Mounts the wizard with place and compares the reports, in their order, with what was tapped or
 * waited for. Tests about the default choice run on a fake clock, so that they can stop just
 * before and just after the delay.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, onTestFinished, vi } from 'vitest';
import { hooked, place } from '../testing/place';
import { StepWizard, StepWizardV2 } from './step-wizard';

/**
 * Its option is checked from the start and animationEnabled is set, which together make the wizard
 * report the choice by itself. Tests that want to tap the chip switch the animation off.
 */
const preset = {
  fieldId: 'resident',
  fieldTitle: 'Do you live here?',
  animationEnabled: true,
  isChoiceChip: true,
  options: [{ name: 'Yes', value: 'Y', checked: true }],
};

/**
 * Call it before place, or the wizard's timer is set on the real clock and advancing does nothing.
 */
function stopClock(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Runs after a failed test too, so the fake clock cannot leak into the next one.
  onTestFinished(() => void vi.useRealTimers());
}

it('takes a default for the answer after a while, but not again when it is corrected', async () => {
  stopClock();
  const { give, tap, find, reported } = place(StepWizardV2, {
    options: [preset],
    defaultSelectionDelay: 300,
  });
  await vi.advanceTimersByTimeAsync(299);
  expect(reported).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  give({});
  // The value is "Y", but the bubble shows the option's name.
  expect(find('.answer')?.textContent.trim()).toBe('Yes');
  tap('.answer');
  // A fresh copy with the option still checked stands for a provider that sends the step again.
  // More than three delays then pass without a second "iconClicked".
  give({ options: [{ ...preset }] });
  await vi.advanceTimersByTimeAsync(1000);
  expect(reported.map(([type]) => type)).toEqual(['iconClicked', 'editIconClicked']);
});

it('reports no default once it has gone', async () => {
  stopClock();
  const { reported } = place(StepWizardV2, { options: [preset] });
  // Lets the wizard start its wait, which is 1000 milliseconds when no delay is given. The reset
  // then destroys it well before that.
  await vi.advanceTimersByTimeAsync(1);
  TestBed.resetTestingModule();
  await vi.advanceTimersByTimeAsync(2000);
  expect(reported).toEqual([]);
});

it('takes a double tap on an answer for one, whatever comes to stand in its place', () => {
  const steps = [
    { ...preset, animationEnabled: false },
    { type: 'submit', buttonLabelName: 'Submit' },
  ];
  const { widget, tap, find, reported } = place(StepWizardV2, { options: steps });
  const causes: (Event | undefined)[] = [];
  widget.events.subscribe(({ originalEvent }) => causes.push(originalEvent));
  const choice = new MouseEvent('click');
  // The chip's report brings no event of its own, so the wizard falls back on window.event, which
  // is stubbed to make the cause known.
  vi.stubGlobal('event', choice);
  tap('.chip');
  vi.unstubAllGlobals();
  // A browser counts the second click of a double tap with detail 2. Here it lands on the submit
  // button that has replaced the chips, and must not submit.
  find(`${hooked('button3-1')} > *`)?.dispatchEvent(new MouseEvent('click', { detail: 2, bubbles: true }));
  tap(`${hooked('button3-1')} > *`);
  expect(reported.map(([type]) => type)).toEqual(['iconClicked', 'submitData']);
  expect(causes).toEqual([choice, expect.any(MouseEvent)]);
});

it('reports the taps that its steps allow', () => {
  const wrong = {
    fieldId: 'tax',
    fieldTitle: 'Tax number',
    value: '1',
    isInputGiven: 'true',
    iseditlabel: false,
  };
  const { widget, tap, find, reported } = place(StepWizard, {
    buttonState: 'disabled',
    options: [
      { messages: [{ msg: 'Hello' }], fieldId: 'plain', buttonLabelName: 'Start' },
      { messages: [{ msg: 'Why we ask' }], istapable: true },
      { ...wrong, infoIcon: 'c-info' },
      { fieldId: 'end', type: 'submit', buttonLabelName: 'Submit', radioOption: { labelText: 'I agree' } },
      { fieldTitle: 'Not yet', showWidget: 'false' },
    ],
  });
  for (const code of ['lbl4-0-0', 'lbl4-1-0']) tap(hooked(code));
  for (const code of ['button2-0', 'lbl14-2', 'button3-3']) tap(`${hooked(code)} > *`);
  tap('.answer');
  tap('input');
  // Seven taps give five reports: the plain greeting and the disabled submit button stay silent.
  // toMatchObject also compares the length of the list.
  expect(reported).toMatchObject([
    ['tapLabel', 'Why we ask'],
    ['tapButton', { fieldId: 'plain' }],
    ['getInfo', { fieldId: 'tax' }],
    ['infoIconClicked', 'tax'],
    ['checkBoxClicked', { fields: { end: { radioOption: { checked: true } } } }],
  ]);
  expect(widget.checkboxItem).toMatchObject(wrong);
  expect(find(hooked('question-4'))).toBeNull();
});

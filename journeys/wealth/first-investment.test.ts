/** Somebody who has never invested chooses how to begin. */
import { expect, it } from 'vitest';
import {
  button,
  complaints,
  giveCodeByMessage,
  lookAtBothSizes,
  openScreen,
  press,
  start,
  tap,
  title,
} from '../support/journey';

/**
 * Opened plainly it shows the ways to begin. With a module named behind it, it leads straight into
 * that one.
 */
const selector = 'krq-qjv/investment-selector-100';

it('leads into each way and back, and straight into the one that is named', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  await openScreen(selector);
  await title('Begin to invest').waitFor();
  await lookAtBothSizes('ways');
  // The place counts from 0 and the slides from 1, so place 1 presses "Slide 2 of 3". The first
  // slide is open already and needs no press, and only the second way asks for a code.
  for (const [place, heading] of [
    'Money market funds',
    'Recommended for you',
    'Buy and sell shares',
  ].entries()) {
    if (place > 0) await press(`Slide ${place + 1} of 3`);
    await tap(button("Let's go").nth(place));
    if (place === 1) await giveCodeByMessage();
    await title(heading).waitFor();
    await press('Back');
    await title('Begin to invest').waitFor();
  }
  await openScreen(`${selector}?selectedInvestmentModule=mutualfund`);
  await giveCodeByMessage();
  await title('Recommended for you').waitFor();
  // Although he went straight in, back shows him the ways to choose from.
  await press('Back');
  await title('Begin to invest').waitFor();
  expect(complaints).toEqual([]);
});

// In this market an explanation stands before the funds, both when he chooses the way himself and
// when the link names it.
it('reads first what money-market funds are, where the market wants it', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await openScreen(selector);
  await tap(button("Let's go").first());
  await press('See the funds');
  await title('Money market funds').waitFor();
  // Having read the explanation once doesn't spare him it here.
  await openScreen(`${selector}?selectedInvestmentModule=coffrel`);
  await press('See the funds');
  await title('Money market funds').waitFor();
  expect(complaints).toEqual([]);
});

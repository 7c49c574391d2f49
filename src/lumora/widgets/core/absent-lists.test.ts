/*
 * Gives widgets null where a list, a number or a flag could stand, and checks that they treat it
 * as absent. Defaults in JavaScript step in for undefined but not for null, so each widget has to
 * cope with it by itself. The first table is about getting through drawing and a later change, the
 * second about parts that must not be drawn.
 */
import type { Type } from '@angular/core';
import { expect, it } from 'vitest';
import { FlashCardV2 } from '../cards/flash-card-v2/flash-card-v2';
import { DoughnutCardV2 } from '../charts/doughnut-card-v2/doughnut-card-v2';
import { PerfmGraph } from '../charts/perfm-graph/perfm-graph';
import { VerticalTrackerCardV2 } from '../charts/trackers-v2/vertical-tracker-card-v2';
import { ButtonGroupWidget } from '../choices/button-group/button-group-widget';
import { ChipsV2 } from '../choices/chips-v2/chips-v2';
import { ListItemV2 } from '../lists/list-item-v2/list-item-v2';
import { ProductHoldings } from '../lists/product-holdings/product-holdings';
import { LabelIconGroupV2 } from '../rows/label-icon-group-v2/label-icon-group-v2';
import { place } from '../testing/place';
import { StepWizard } from '../wizard/step-wizard';
import type { LumoraWidgetBase } from './widget-base';

/**
 * The nulls lie at different depths: the list itself, or one inside an entry. The second graph has
 * an empty line beside a filled one.
 */
const kinds: [Type<unknown>, object][] = [
  [ButtonGroupWidget, { options: null }],
  [ChipsV2, { options: null }],
  [DoughnutCardV2, { showDoughnut: true, chartList: [{ dataList: null }] }],
  [ListItemV2, { orderedList: true, allOptions: null, optionCount: 2 }],
  [PerfmGraph, { content: {}, yearOptionFor: null, chartData: { labels: null, lines: null } }],
  [PerfmGraph, { chartData: { lines: [{ values: null }, { values: [1] }] } }],
  [StepWizard, { options: [{ fieldGroup: null, isInputGiven: 'true', showWidget: null }] }],
  [ProductHoldings, { products: [{ productDetails: [{ amount: null, holdings: null }] }] }],
];

it.each(kinds)('%o takes a list that comes as null for none', (kind, fields) => {
  const { element, give } = place(kind as Type<LumoraWidgetBase>, fields);
  // A further change makes the widget update once more after it was first drawn with the null.
  give({ title: 'Later' } as object);
  // An error thrown in either step above fails the test before this line is reached.
  expect(element.isConnected).toBe(true);
});

// The last item of each row is a selector that must find nothing. An `isValid` of null, for
// instance, means not yet judged, so the field must not be marked as invalid.
it.each<[Type<unknown>, object, string]>([
  [FlashCardV2, { progressBar: true, progressBarMinValue: null, progressBarMaxValue: null }, '.ends'],
  [LabelIconGroupV2, { maxValue: null }, 'lumora-uiux-v2-slider'],
  [StepWizard, { options: [{ type: 'input', value: 'a', isValid: null }] }, '[aria-invalid=true]'],
  [VerticalTrackerCardV2, { layoutVariation: 'progress', progessBarPercent: null }, '[role=progressbar]'],
])('%o draws nothing for what comes as null: %j', (kind, fields, drawn) => {
  const { find } = place(kind as Type<LumoraWidgetBase>, fields);
  expect(find(drawn)).toBeNull();
});

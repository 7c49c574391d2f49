/*
 * Describes the way to a single corporate action: the choice of shares or bonds, then a list with
 * two tabs, with a sheet about it and a page for a failed load. Entering the first page begins the
 * road anew, and entering the list loads the entitlements that both tabs show.
 */
import {
  block,
  call,
  emptyList,
  enter,
  formPage,
  into,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  sheet,
  tabs,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { action, list, refused, start } from './steps';
import { listText, text } from './texts';

const isOpen = onlyIf(action.isOpen, start);
/**
 * Both tabs use this step. The details page opens only on `success`, which the provider returns
 * once the entitlement is on the road.
 */
const show = call(action.getEntitlementNumber, { success: open('lvq-pg-corporateaction-300'), refused });

export const types = formPage({
  title: text.Hdr_ebonds_VCA_SelectCorpAction,
  tag: action.getSelectPgTaggingKESL,
  entry: call(action.begin, { open: enter }),
  intro: text.Txt_SelectCorpAction,
  fields: [
    block('v2-option-picker', {
      from: into('options', action.types),
      on: { itemClicked: tell(action.typeSelected) },
    }),
  ],
  submit: [text.Btn_ebonds_VCA_Next, list, { enabled: action.hasType }],
  cancel: [text.Btn_ebonds_VCA_Cancel, leave],
});

/**
 * `lost` is the answer when no type has been chosen, as when someone comes here directly; he then
 * has to choose one first.
 */
export const landing = page({
  title: listText.Hdr_Corporate_Action,
  tag: action.getLandingTaggingKESL,
  entry: call(action.getEntitlements, {
    shown: enter,
    lost: start,
    error: open('lvq-pg-corporateaction-unavailable'),
  }),
  action: { icon: 'c-question', label: listText.Hdr_About, onTap: open('lvq-pg-corporateaction-about') },
  blocks: [tabs({ isEqualTabs: true, from: action.tabs, onSelect: tell(action.openTab) })],
});

export const unavailable = unavailablePage({ title: listText.Hdr_Unavailable, start: list });

export const about = sheet({ title: listText.Hdr_About, blocks: [paragraph(listText.Txt_About)] });

export const pending = page({
  entry: isOpen,
  blocks: [emptyList(listText.Txt_NonePending, { when: action.hasNonePending }), ways(action.pending, show)],
});

export const replied = page({
  entry: isOpen,
  blocks: [emptyList(listText.Txt_NoneReplied, { when: action.hasNoneReplied }), ways(action.replied, show)],
});

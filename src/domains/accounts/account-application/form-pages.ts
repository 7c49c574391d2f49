/*
 * Lays out the form pages and the sheets that open over them, and ties their events to the
 * provider's methods. One function builds all the forms, which differ in titles, tags and the
 * method called on entry. What a method returns, such as 'saved' or 'unsaved', is the key by which
 * the next step is looked up, so both sides have to use the same words. The picker and the
 * question about unsaved entries depend on state set by a form, and lead to the offer page without
 * it.
 */
import {
  back,
  block,
  call,
  close,
  confirmSheet,
  enter,
  errorSheet,
  formPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { addressText, formText, personalText, wealthText } from './texts';

/**
 * The key of the provider table in `domain.ts`.
 */
const acquisition = provider('Acquisition');
const start = open('lvq-pg-acq-offer');

/**
 * Used twice in a form, before and after the switches. The handlers need to know the field; its
 * `id` is in the `kvPayload` of each row.
 */
const rows = (from: typeof acquisition.firstRows) =>
  block('v2-input', {
    from,
    on: {
      valueChanged: tell(acquisition.enter, { kv: true }),
      focusOut: tell(acquisition.leaveField, { kv: true }),
      labelClicked: call(
        acquisition.showOptions,
        { few: open('lvq-pg-acq-options'), many: open('lvq-pg-acq-many-options') },
        { kv: true },
      ),
    },
  });

/** What a form asks follows from what was said in it so far, so all have the same blocks. */
const form = (
  options: Omit<Parameters<typeof formPage>[0], 'fields' | 'submit'>,
  saved: typeof tags.saveHomeUpdates,
) =>
  formPage({
    ...options,
    onBack: call(acquisition.leaveForm, { saved: back, unsaved: open('lvq-pg-acq-unsaved') }),
    fields: [
      rows(acquisition.firstRows),
      block('v2-chips', {
        from: acquisition.switches,
        set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
        on: {
          selectionUpdated: tagged(acquisition.tagTurn, tell(acquisition.turn, { kv: true })),
        },
      }),
      rows(acquisition.furtherRows),
      block('option-slider', {
        from: acquisition.sliders,
        set: { markFirstValueInvalid: true },
        on: { selectedRangeValue: tell(acquisition.slide, { kv: true }) },
      }),
      ways(acquisition.links, tell(acquisition.linkDataClicked)),
    ],
    submit: [
      formText.Btn_Save,
      tagged(
        saved,
        call(acquisition.save, {
          saved: open('lvq-pg-acq-summary'),
          refused: open('lvq-pg-acq-not-saved'),
          unknown: start,
        }),
      ),
      { enabled: acquisition.canSave },
    ],
  });

/**
 * `editPersonal` has to run on entry: until it has set the form, the provider has no fields and
 * the blocks stay empty.
 */
export const personal = form(
  {
    title: personalText.Hdr_PersonalInfo,
    intro: personalText.Txt_PersonalInfo,
    tag: acquisition.loadPersonalDetails,
    entry: call(acquisition.editPersonal, { shown: enter, none: start }),
  },
  tags.savePersonalUpdates,
);

export const contact = form(
  {
    title: addressText.Hdr_Contact,
    tag: acquisition.loadContactDetails,
    entry: call(acquisition.editContact, { shown: enter, none: start }),
  },
  tags.saveHomeUpdates,
);

export const employment = form(
  {
    title: wealthText.Hdr_Employment,
    tag: acquisition.loadEmploymentDetails,
    entry: call(acquisition.editEmployment, { shown: enter, none: start }),
  },
  tags.saveEmployeeUpdates,
);

/**
 * Reads the field that `showOptions` has put into the state, so a sheet opened in another way has
 * nothing to offer and goes to the start.
 */
const picker = {
  titleFrom: acquisition.optionsTitle,
  entry: onlyIf(acquisition.isChoosing, start),
  options: acquisition.options,
  onPick: tell(acquisition.pick, { then: close() }),
};

export const options = pickerSheet(picker);
/**
 * For lists of more than 8 options, as `showOptions` decides.
 */
export const manyOptions = pickerSheet({ ...picker, search: {} });

/**
 * Leaving goes to the summary and saves nothing; staying only closes the sheet, and the entries
 * are still in the form.
 */
export const unsaved = confirmSheet({
  title: formText.Hdr_Unsaved,
  entry: onlyIf(acquisition.isEditing, start),
  intro: formText.Txt_Unsaved,
  confirm: [formText.Btn_Leave, open('lvq-pg-acq-summary')],
  cancel: [formText.Btn_Stay, close()],
});

export const notSaved = errorSheet({ title: formText.Hdr_NotSaved, message: formText.Txt_NotSaved });

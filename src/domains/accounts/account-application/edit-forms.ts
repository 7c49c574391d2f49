/*
 * Holds one form of an application while the customer fills it in, turns it into rows, switches
 * and sliders, and saves it. The state lies in `road`: the application with its saved details, and
 * `edited`, a copy of one form's values as he writes them. `edit` has to come first, since it
 * makes that copy. Typing, picking, switching and sliding then all go through `enter`, and the
 * fields are worked out anew from the values. `save` writes them as the bank has them and puts
 * them back into the application.
 */
import { inject } from '@angular/core';
import { readDay, showDay } from '#base/days';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { SliderOption } from '#lumora/primitives/slider/option-slider';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { AccountApplications, type Application, type Status } from './application';
import {
  type AcquisitionField,
  type FormName,
  forms,
  isFieldSetValid,
  isFieldValid,
  normalisePhoneForCountry,
  typedDay,
  type Values,
  withEntry,
} from './forms';
import { relationshipOf, titleOf } from './summary';
import * as tags from './tags';
import { addressText, formText, offerText, personalText, wealthText } from './texts';

/** A form as the customer has it before him. The application has what he has saved. */
interface Edited {
  readonly form: FormName;
  /**
   * They can include answers to questions that are no longer asked. `forBank` goes by the fields,
   * so these are not sent.
   */
  readonly values: Values;
  /** The fields that he has been to: only these say what is wrong. */
  readonly left: readonly string[];
  /**
   * Made once in `edit` and carried along by `enter` and `leaveField`, so `save` passes the same
   * one however much was typed in between.
   */
  readonly saving: Submission<object>;
}

interface Road {
  readonly order: Submission<Partial<Status>>;
  readonly application?: Application;
  /** Why he can't apply, in words. */
  readonly whyNot?: string;
  readonly isUsPerson?: boolean;
  readonly wantsOffers: boolean;
  readonly hasAgreed: boolean;
  readonly edited?: Edited;
  /** The field whose options show. */
  readonly choosing?: AcquisitionField;
}

/** Says of which field of a list an event is. */
interface InField {
  readonly id: string;
}

/** From here on an option is searched for. */
const manyOptions = 8;

/** The forms of an application. One works for all: what each asks is in `forms.ts`. */
export abstract class ApplicationForms extends LumoraProviderBase {
  protected readonly applications = inject(AccountApplications);
  protected readonly offerText = this.texts(offerText);
  protected readonly wealthText = this.texts(wealthText);
  private readonly formText = this.texts(formText);
  protected readonly words: Readonly<Record<FormName, Readonly<Record<string, string>>>> = {
    PersonalInfo: this.texts(personalText),
    Homeaddress: this.texts(addressText),
    SowPage: this.wealthText,
  };
  /**
   * Starts without an application and without a form, so `edit` says 'none' until an application
   * is set.
   */
  protected readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    wantsOffers: false,
    hasAgreed: false,
  }));

  editPersonal = () => this.edit('PersonalInfo');
  editContact = () => this.edit('Homeaddress');
  editEmployment = () => this.edit('SowPage');

  /** The fields to type in or to choose from: those up to the switch, and those that follow from it. */
  firstRows = () => this.rows((fields, turn) => fields.slice(0, turn));
  /**
   * The slice begins with the switch itself, which `rows` filters out. Without a switch `turn` is
   * the number of fields: this list is then empty, and `firstRows` has them all.
   */
  furtherRows = () => this.rows((fields, turn) => fields.slice(turn));

  /**
   * One entry can change several values: a new country clears postal code, city and province.
   * `left` stays as it was, so a field emptied in this way is shown as missing if he had been to
   * it before.
   */
  enter({ payload }: Tap<string>, { id }: InField): void {
    const { form, values, left, saving } = this.road.need('edited');
    const { lists } = this.road.need('application');
    this.road.set({ edited: { form, left, saving, values: withEntry(form, values, id, payload, lists) } });
  }

  leaveField(_: unknown, { id }: InField): void {
    const edited = this.road.need('edited');
    if (!edited.left.includes(id)) this.road.set({ edited: { ...edited, left: [...edited.left, id] } });
  }

  /**
   * Keeps the whole field, with the options it has at this moment, for the sheet that opens next.
   * The result chooses the sheet: 8 options give 'few', 9 give 'many', and a field without options
   * counts as 'few'.
   */
  showOptions(_: unknown, { id }: InField) {
    const choosing = this.fields.find((field) => field.id === id);
    this.road.set({ choosing });
    return (choosing?.options?.length ?? 0) > manyOptions ? 'many' : 'few';
  }

  isChoosing = () => this.road.has('choosing');
  optionsTitle = () => this.titleOf(this.road.need('choosing'));

  /**
   * Values hold keys, not titles, so the key is what is compared and what goes along as `payload`;
   * `pick` hands it to `enter` like typed text.
   */
  options() {
    const { choosing, edited } = this.road.state;
    return choosing?.options?.map(({ key, title, note }) => ({
      title,
      note,
      isChosen: key === edited?.values[choosing.id],
      payload: key,
    }));
  }

  pick(option: Tap<string>): void {
    this.enter(option, this.road.need('choosing'));
  }

  /**
   * The options of a switch have their key for a title, so the words come from the form's texts,
   * such as `Lbl_Home` for 'Home'. Before an answer neither is checked.
   */
  switches = () =>
    this.ofFields('switch', ({ id, options }, value) => ({
      options: options.map(({ key }) => ({
        name: this.wordOf(`Lbl_${key}`),
        value: key,
        checked: key === value,
      })),
      kvPayload: { id },
    }));

  turn({ payload: { clickedItem = '' } }: Tap<Selection>, field: InField): void {
    this.enter({ payload: clickedItem }, field);
  }

  /**
   * Takes the bare selection, whereas `turn` gets the tap around it. Two switches have a tag;
   * another one, such as `pension`, gives null.
   */
  tagTurn({ clickedItem = '' }: Selection, { id }: InField) {
    if (id === 'mailingAddress') return tags.homeOffice(clickedItem);
    return id === 'primarySource' ? tags.sourceOfWealthToggle(clickedItem) : null;
  }

  /**
   * The option put in front shows as long as nothing is chosen. It isn't among the field's own
   * options, which are what `isFieldValid` checks against.
   */
  sliders = () =>
    this.ofFields('slider', ({ id, options }, sliderValue = '') => ({
      optionSliderOptions: [
        { value: '', label: this.formText.Lbl_Choose },
        ...options.map(({ key, title }) => ({ value: key, label: title })),
      ],
      sliderValue,
      kvPayload: { id },
    }));

  /**
   * `Values` holds texts, and keys are compared with `===`, so the value has to be a string before
   * it is entered.
   */
  slide({ payload: { value } }: Tap<SliderOption>, field: InField): void {
    this.enter({ payload: String(value) }, field);
  }

  /** What there is to read about some of the fields. */
  links = () =>
    this.road.live(() =>
      this.fields.flatMap(({ id }) => {
        // A field has a link only where the form has both texts for it. `wordOf` gives an empty
        // text for a key that is absent, and that drops the link.
        const [title, payload] = [this.wordOf(`Lnk_${id}`), this.wordOf(`Url_${id}`)];
        return title && payload ? [{ title, imageIcon: 'c-info', payload }] : [];
      }),
    );

  linkDataClicked({ payload: linkUrl }: Tap<string>): void {
    this.commonService.openInBrowser(linkUrl);
  }

  /**
   * Judges the fields asked at present, so an answer left over from a question that is gone can't
   * hold up the save.
   */
  canSave = () =>
    this.road.live(({ edited }) => edited !== undefined && isFieldSetValid(this.fields, edited.values));

  /** What he has changed and not saved is not lost without a question. */
  leaveForm() {
    // The saved details go through `asTyped` as they did when the form was opened. Compared as the
    // bank writes them, a date alone would make an untouched form look changed.
    const { application, edited } = this.road.state;
    const isSaved = !edited || isSame(edited.values, asTyped(application?.details[edited.form] ?? {}));
    return isSaved ? 'saved' : 'unsaved';
  }

  isEditing = () => this.road.has('edited');

  save() {
    const application = this.road.need('application');
    const { form, values, saving } = this.road.need('edited');
    const fields = forBank(this.fields, values);
    return this.send(this.applications.save(application, form, fields, this.offerText.Txt_WhereToLook), {
      once: saving,
      // Puts the form as sent, in the bank's notation, into the application, so a later `edit`
      // starts from what was just saved.
      ok: () => {
        const details = { ...application.details, [form]: fields };
        this.road.set({ application: { ...application, details } });
        return 'saved';
      },
      failed: (why) => refused(why, this.formText),
    });
  }

  /**
   * Opens a form only for an application that is begun. The second check is for the compiler,
   * which can't tell that 'begun' implies an application. Each opening starts from the saved
   * details, with no field marked and a new `Submission`; what was entered before and not saved is
   * gone.
   */
  private edit(form: FormName) {
    const { application } = this.road.state;
    if (standingOf(application) !== 'begun' || !application) return 'none';
    const saving = new Submission<object>(this.road.scope);
    this.road.set({ edited: { form, values: asTyped(application.details[form]), left: [], saving } });
    return 'shown';
  }

  /** Of the form that shows. */
  private get fields(): readonly AcquisitionField[] {
    // Worked out at each read, because an answer can add fields or take them away. Empty until
    // both an application and a form are there.
    const { application, edited } = this.road.state;
    return application && edited ? forms[edited.form](edited.values, application.lists) : [];
  }

  /**
   * Texts about a relative name the relationship chosen, or a general word as long as there is
   * none; `||` covers an empty text, too. A key that the form lacks gives an empty text, on which
   * the hints and links rely.
   */
  private wordOf(key: string): string {
    const { form, values } = this.road.need('edited');
    const { lists } = this.road.need('application');
    const relationship = relationshipOf(values, lists) || this.wealthText.Txt_relative;
    return fillIn(this.words[form][key] ?? '', { relationship });
  }

  private titleOf = ({ id }: AcquisitionField) => this.wordOf(`Txt_${id}`);

  /**
   * Splits at the first switch. For 'EMPLOYED' with all lists filled, `primarySource` is at index
   * 4, so four rows come before it; after 'no', `sourceOfWealth` follows as a further row.
   * Switches and sliders are left out here since `ofFields` shows them.
   */
  private rows(part: (fields: readonly AcquisitionField[], turn: number) => readonly AcquisitionField[]) {
    return this.road.live(() => {
      const turn = this.fields.findIndex(({ type }) => type === 'switch');
      return part(this.fields, turn < 0 ? this.fields.length : turn)
        .filter(({ type }) => type !== 'switch' && type !== 'slider')
        .map((field) => this.rowOf(field));
    });
  }

  private rowOf(field: AcquisitionField) {
    const { values, left } = this.road.need('edited');
    const { id, type, options, keyboard, maxLength } = field;
    const value = values[id] ?? '';
    // A Philippine phone number has a hint of its own in place of the one for `phoneNumber`. `||`
    // makes an absent text undefined, so that `??` below can fall back to the general words.
    const hint = this.wordOf(`Hint_${field.hint ?? id}`) || undefined;
    const problem = value ? (hint ?? this.formText.Err_Wrong) : this.formText.Err_Missing;
    // Shows only once he has left the field. An empty date is valid, so it is never called
    // missing.
    const error = left.includes(id) && !isFieldValid(field, value) ? problem : undefined;
    const kvPayload = { id };
    // Goes by the options, since the same field can be either: a city is chosen where several
    // share the postal code, and typed elsewhere.
    if (options)
      return {
        dropdownTitle: this.titleOf(field),
        dropdownValue: titleOf(options, value),
        dropdownIcon: 'c-chevron-down',
        errorHint: error,
        kvPayload,
      };
    const view = fieldView({ value, hint, error });
    return {
      ...view,
      inputList: {
        ...view.inputList,
        inputMode: keyboard,
        restrictType: keyboard === 'numeric' ? 'NumericOnly' : undefined,
      },
      titleText: this.titleOf(field),
      variation: type === 'date' ? 'date-with-slash' : undefined,
      maxLength,
      kvPayload,
    };
  }

  /** Each under its question. */
  private ofFields<View extends object>(
    type: AcquisitionField['type'],
    view: (field: Required<Pick<AcquisitionField, 'id' | 'options'>>, value?: string) => View,
  ) {
    // The empty list stands in front of the spread, so a field's own options replace it and the
    // view can map over them in either case.
    return this.road.live(({ edited }) =>
      this.fields
        .filter((field) => field.type === type)
        .map((field) => ({
          ...view({ options: [], ...field }, edited?.values[field.id]),
          sectionTitle: this.titleOf(field),
          a11yAria: { ariaLabel: this.titleOf(field) },
        })),
    );
  }
}

/** On which page the customer goes on. */
export function standingOf(application?: Status) {
  // Any status not named here counts as submitted, so one that the bank adds later can't open the
  // forms.
  if (!application || application.applicationStatus === 'NEW') return 'offered';
  // Where the bank doesn't say whether it has the application, the customer can still finish it.
  return ['DRAFT', ''].includes(application.applicationStatus) ? 'begun' : 'submitted';
}

/** As the form has it: the bank knows calendar days, and the customer types them. It may write numbers without a blank. */
const asTyped = ({ dateOfBirth, phoneNumber, ...values }: Values): Values => ({
  ...values,
  phoneNumber: phoneNumber && normalisePhoneForCountry(values['phoneCountryCode'], phoneNumber),
  dateOfBirth: dateOfBirth && showDay(dateOfBirth, typedDay),
});

/**
 * A field without an entry is sent as an empty text, and a date is read back from how he typed it:
 * '05 / 02 / 1960' is the second of May.
 */
const forBank = (fields: readonly AcquisitionField[], values: Values): Values =>
  Object.fromEntries(
    fields.map(({ id, type }) => {
      // `isFieldValid` overlooks blanks at the ends of typed text, so they can get this far and
      // are cut here.
      const value = values[id]?.trim() ?? '';
      return [id, type === 'date' ? readDay(value, typedDay) : value];
    }),
  );

/**
 * Works without an open form. The checks expect the customer's notation: the bank's '9175550142'
 * would fail the Philippine pattern, while '917 5550142' from `asTyped` fits.
 */
export function isComplete({ details, lists }: Application, form: FormName): boolean {
  const values = asTyped(details[form]);
  return isFieldSetValid(forms[form](values, lists), values);
}

/*
 * Keeps a half-filled wealth form and turns it into the rows, buttons and sheets that the page
 * shows. Handlers get an event with the part and id of its field, and those that take an answer
 * write it through `answer`. The views read the same state, so an answer can also change which
 * questions are asked next. The functions of wealth-answers decide what is asked and which answers
 * count. Sheets need an order: setSingleDropdownData must put the field in `choosing` before a
 * sheet's title, options or pick handlers are used.
 */
import { type Day, today, yearOf } from '#base/days';
import { fillIn } from '#base/text';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import type { SowFields } from './sow-fields';
import { wealthText } from './texts';
import {
  asForm,
  asTyped,
  birthdays,
  chosenIn,
  dayIn,
  declarationOf,
  emptyForm,
  fieldsOf,
  maxSelection,
  ownQuestions,
  type Questions,
  questionsIn,
  readAnswer,
  type WealthField,
  type WealthForm,
  type WealthPart,
  withAnswer,
} from './wealth-answers';

/** Says of which field an event is. */
export interface InField {
  /**
   * May carry its group, as in "spouse.employerName", where the market's form uses one name in
   * several groups.
   */
  readonly id: string;
  readonly part: WealthPart;
}

interface Wealth {
  readonly form: WealthForm;
  /** Fields that the customer has been to, by part and id: only these say what is wrong. */
  readonly left: readonly string[];
  /** The field whose options or days show. */
  readonly choosing?: WealthField & InField;
}

/** Of a partner: from there the calendar is searched. */
const usualAge = 40;

/** Without the group by which it is told apart. */
const nameIn = (id: WealthField['id']): string => id.slice(id.lastIndexOf('.') + 1);

/**
 * Both parts can ask for the same id, such as "spousedob", so the part goes in front: leaving the
 * one must not mark the other as visited.
 */
const placeOf = ({ part, id }: InField) => `${part}.${id}`;

/** The form on which a customer says where his money comes from. Each road that asks for it has its own. */
export abstract class WealthFormProvider extends LumoraProviderBase {
  private readonly page: Readonly<Record<string, unknown>> & {
    readonly sowFields: Partial<SowFields> & {
      readonly A11y_Lbl_txt_OR: string;
      readonly calenderDisplaytitle?: string;
    };
  } = this.texts(wealthText);
  protected readonly wealth = this.pageRoad((): Wealth => ({ form: emptyForm, left: [] }));

  /** With what the bank knows already. */
  protected beginWith(known: WealthForm): void {
    // Kept days and amounts are turned into typed text first, because readAnswer later reads each
    // answer as if the customer had typed it.
    this.wealth.begin({ form: asForm(known, this.appUtils.amountFormatter, this.questions) });
  }

  private get questions(): Questions {
    const { fields } = this.page.sowFields;
    return fields ? questionsIn({ fields }) : ownQuestions;
  }

  /** The rows to type in or to choose for, each group under the buttons from which it follows. */
  mainRows = () => this.rows('SowFields', ({ id }) => id !== 'pensionAmount');
  /**
   * The id is compared whole. A partner's "spouse.pensionAmount" is therefore not taken here and
   * stays among the main rows, with the rest of its group.
   */
  pensionRows = () => this.rows('SowFields', ({ id }) => id === 'pensionAmount');
  additionalRows = () => this.rows('additionalSOWFields', () => true);

  pensionButtons = () => this.buttons('pension');
  additionalButtons = () => this.buttons('additionalSOWFlag');

  setinputTextdata({ payload }: Tap<string>, { part, id }: InField): void {
    this.answer(part, id, payload);
  }

  /**
   * A tap without a clicked item stores an empty text. That is not undefined, so the default
   * doesn't come back, and the question counts as unanswered.
   */
  setbuttonSelectValueAction({ payload: { clickedItem = '' } }: Tap<Selection>, { part, id }: InField): void {
    this.answer(part, id, clickedItem);
  }

  leaveField(_: unknown, field: InField): void {
    const { left } = this.wealth.state;
    const place = placeOf(field);
    if (!left.includes(place)) this.wealth.set({ left: [...left, place] });
  }

  /** Every opening of a sheet says anew whose it is. */
  setSingleDropdownData(_: unknown, { part, id }: InField) {
    // Looked up among the fields asked now, so a field that is no longer asked leaves `choosing`
    // undefined.
    const field = fieldsOf(this.wealth.state.form, part, this.questions).find((one) => one.id === id);
    this.wealth.set({ choosing: field && { ...field, part } });
    // The result names the sheet to open, and wealthForm maps these same three keys to the road's
    // sheets.
    if (field?.type === 'date') return 'day';
    return field?.type === 'multiDropdown' ? 'several' : 'one';
  }

  isChoosing = () => this.wealth.has('choosing');
  dropdownSheetTitle = () => this.titleOf(this.wealth.need('choosing'));

  mostText = () => {
    const { maxSelection: most = maxSelection } = this.wealth.need('choosing');
    return fillIn(this.wordOf('Hint', 'sourceOfWealth'), { most });
  };

  options = () =>
    this.wealth.live(({ form, choosing }) => {
      // Read from the form and not from `choosing`, which is a copy of the field made at opening,
      // so the ticks follow each pick.
      const chosen = choosing && chosenIn(form[choosing.part][choosing.id]);
      return choosing?.options?.map((key) => ({
        title: this.optionOf(choosing, key),
        [choosing.type === 'multiDropdown' ? 'isTicked' : 'isChosen']: chosen?.includes(key),
        payload: key,
      }));
    });

  setSOWDropdownValue({ payload }: Tap<string>): void {
    const { part, id } = this.wealth.need('choosing');
    this.answer(part, id, payload);
  }

  /** One more than allowed is not taken. */
  setMutlipleSelectedOption({ payload }: Tap<string>): void {
    // With a limit of 3 and "SALARY,SAVINGS,PROPERTY" chosen, a tap on SPOUSE would make four, so
    // the form stays as it was. readAnswer applies the same limit.
    const { part, id, maxSelection: most = maxSelection } = this.wealth.need('choosing');
    const chosen = toggled(chosenIn(this.wealth.state.form[part][id]), payload);
    if (chosen.length <= most) this.answer(part, id, chosen.join(','));
  }

  /**
   * In 2025 a calendar without a value opens at 1985-01-01. The bounds come from `birthdays`, the
   * same that readAnswer checks, so a day picked within them is also accepted.
   */
  CalenderConfig = () => {
    const { part, id } = this.wealth.need('choosing');
    return {
      title: this.page.sowFields.calenderDisplaytitle ?? this.dropdownSheetTitle(),
      value: dayIn(this.wealth.state.form[part][id]),
      opensAt: `${yearOf(today()) - usualAge}-01-01`,
      ...birthdays(),
    };
  };

  setDateRange({ payload }: Tap<Day>): void {
    const { part, id } = this.wealth.need('choosing');
    this.answer(part, id, asTyped(payload));
  }

  canActivateSubmitBtnV2 = () => this.wealth.live(() => this.declaration !== undefined);

  /** Nothing while an answer is missing. */
  protected get declaration() {
    return declarationOf(this.wealth.state.form, this.appUtils.readTyped, this.questions);
  }

  /**
   * Answers to questions that have since disappeared stay in the form and return with their
   * question. They are not declared, since declarationOf goes through the fields asked now.
   */
  protected answer(part: WealthPart, id: string, value: string): void {
    this.wealth.set({ form: withAnswer(this.wealth.state.form, part, id, value) });
  }

  /**
   * Gives an empty text for a word that the page lacks, which lets callers fall back with `||`.
   */
  private wordOf(kind: 'Txt' | 'Lbl' | 'Hint' | 'Err', name: string): string {
    const word = this.page[`${kind}_${name}`];
    return typeof word === 'string' ? word : '';
  }

  /**
   * The market's own wording wins. Otherwise the group is cut off, so "spouse.employerName" is
   * titled by Txt_employerName.
   */
  private titleOf = ({ id, title }: WealthField) => title ?? this.wordOf('Txt', nameIn(id));
  /** "Salary/pension" is read out as "Salary or pension". */
  private readOut = (title: string) => title.replaceAll('/', this.page.sowFields.A11y_Lbl_txt_OR);
  private optionOf = ({ words }: WealthField, key: string) =>
    words?.[key] ?? (this.wordOf('Lbl', key) || key);

  private rows(part: WealthPart, isHere: (field: WealthField) => boolean) {
    return this.wealth.live(({ form }) =>
      fieldsOf(form, part, this.questions)
        .filter((field) => field.type !== 'buttonSelect' && isHere(field))
        .map((field) => this.rowOf(part, field)),
    );
  }

  private rowOf(part: WealthPart, field: WealthField) {
    const { form, left } = this.wealth.state;
    const { id, type, options } = field;
    const value = form[part][id] ?? field.defaultKey ?? '';
    const kvPayload: InField = { part, id };
    const title = this.titleOf(field);
    const group = field.message && { sectionTitle: field.message };
    const a11yUIUXAria = {
      ariaLabel: group && this.readOut(group.sectionTitle),
      inputList: { ariaLabel: this.readOut(title) },
    };
    // An amount field left with "abc" shows the word for a wrong answer, and one left empty shows
    // the word for a missing one.
    const isWrong = left.includes(placeOf(kvPayload)) && !readAnswer(field, value, this.appUtils.readTyped);
    const error = isWrong ? this.wordOf('Err', value ? 'Wrong' : 'Missing') : undefined;
    if (options)
      return {
        ...group,
        a11yUIUXAria,
        dropdownTitle: title,
        dropdownValue: chosenIn(value)
          .map((key) => this.optionOf(field, key))
          .join(', '),
        dropdownIcon: 'c-chevron-down',
        kvPayload,
      };
    const currency = type === 'amount' ? this.appUtils.getLocalCurrency() : undefined;
    const hint = this.wordOf('Hint', nameIn(id)) || undefined;
    return {
      ...group,
      ...fieldView({ value, hint, error, currency, hasCalendar: type === 'date' }),
      a11yUIUXAria,
      titleText: title,
      variation: { amount: 'amount', date: 'date-with-slash' }[type as string],
      kvPayload,
    };
  }

  /** Under their question, where it is asked. */
  protected buttons(id: WealthField['id']) {
    // A list of one question, or an empty list while it isn't asked, which leaves no buttons on
    // the page. The id must match whole, so a partner's "spouse.pension" is not found here; it is
    // a list among the main rows.
    return this.wealth.live(({ form }) =>
      fieldsOf(form, 'SowFields', this.questions)
        .filter((field) => field.id === id && field.type === 'buttonSelect')
        .map((field) => ({
          options: (field.options ?? []).map((key) => ({
            name: this.optionOf(field, key),
            value: key,
            checked: (form.SowFields[id] ?? field.defaultKey) === key,
          })),
          sectionTitle: this.titleOf(field),
          a11yAria: { ariaLabel: this.readOut(this.titleOf(field)) },
          kvPayload: { part: 'SowFields', id } satisfies InField,
        })),
    );
  }
}

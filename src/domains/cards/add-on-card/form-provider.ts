/*
 * Keeps the state of a request for an add-on card and derives the rows, hints and checks of the
 * form pages from it. begin pairs the customer's cards with their pending applications, and takeUp
 * puts the chosen card and its form on the road. Events on fields then change values and left,
 * from which the views are worked out. navigateAosDocUpload sends the entries and stores the
 * application, which closes the form until correct reopens it. The provider for documents extends
 * this class and shares the road.
 */
import { inject } from '@angular/core';
import { countriesIn } from '#base/countries';
import { showDay } from '#base/days';
import { ruleOf } from '#base/described-field';
import type { BankAmount } from '#base/money';
import { accountLabel, fillIn, fillInName } from '#base/text';
import { onlyOne } from '#base/told';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { AddOnCards, type Decision, type Signatures, type Signer } from './add-on-cards';
import { baseCardsIn } from './base-cards';
import {
  ageIn,
  askedFields,
  countryOfNumber,
  embossed,
  formFor,
  isAllowed,
  valueFor,
  type Values,
  type WrittenForm,
} from './form';
import type { AddOnApplication, AosField, AosForm, FormPage, ProductDetails, ProofType } from './records';
import { benefitsText, formsText, formText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Singapore asks for other things than Hong Kong. */
    isSgAosEnabled: boolean;
    /** Whoever chooses another country sees at once whether the mobile number can be one of that. */
    isAOSmobilenumincreased: boolean;
  }
}

/** What the holder of a card has with a further one. */
interface AddOnBenefits {
  readonly benefits?: readonly string[];
  readonly things?: readonly string[];
}

interface Road {
  /**
   * Goes along with the sending of the application. correct puts a new one here, so the corrected
   * form is sent as a submission of its own.
   */
  readonly adding: Submission<AddOnApplication>;
  readonly order: Submission<Decision>;
  readonly products: readonly ProductDetails[];
  /** He has come from a card that can't be shared. */
  readonly isElsewhere?: boolean;
  readonly product?: ProductDetails;
  readonly form?: AosForm;
  /**
   * What was typed or chosen, by field key. entryOf turns it into what the bank gets.
   */
  readonly values: Values;
  /** The fields that he has been to: only these say what is wrong. */
  readonly left: readonly string[];
  readonly isNameEdited?: true;
  /** The field whose options show. */
  readonly choosing?: AosField;
  readonly application?: AddOnApplication;
  /** What the bank still has while he corrects it. */
  readonly before?: AddOnApplication;
  readonly documentsProofType?: ProofType;
  /** Why a document could not be taken. */
  readonly error?: string;
  readonly signer?: Signer;
  /** A signature that is not accepted yet: drawn, or the name in full. */
  readonly drawn?: string;
  readonly typed: string;
  readonly signatures: Partial<Signatures>;
  readonly hasAgreed?: true;
  /** He has handed it in: whether the bank has granted the card already. */
  readonly isIssued?: boolean;
}

/** Says of which field of a list an event is. */
interface InField {
  readonly id: string;
}

/** So many can be looked through without a search. */
const shortList = 20;

/**
 * This field is singled out below because its value follows from the other names until the
 * customer edits it.
 */
const nameOnCard = 'preferredNameOnCard';

/** On which card somebody else gets one, who that is, and what the card is to be like. */
export abstract class AddOnCardForm extends LumoraProviderBase {
  protected readonly cards = inject(AddOnCards);
  protected readonly formText = this.texts(formText);
  /**
   * The cast switches off the type check between these texts and WrittenForm, so a change to the
   * shape of either has to be matched by hand.
   */
  private readonly forms = this.texts(formsText) as unknown as Readonly<Record<'HK' | 'SG', WrittenForm>>;
  private readonly benefits: Readonly<Record<string, AddOnBenefits | undefined>> = this.texts(benefitsText);
  /**
   * Starts with what Road requires; everything optional is missing until a step sets it. Lists and
   * values are replaced by new ones, not changed in place.
   */
  protected readonly road = this.pageRoad((scope): Road => ({
    adding: new Submission(scope),
    order: new Submission(scope),
    products: [],
    values: {},
    left: [],
    typed: '',
    signatures: {},
  }));

  hasProduct = () => this.road.has('product');
  /**
   * False again as soon as there is an application, which keeps the form pages shut until correct
   * removes it.
   */
  hasForm = () => this.road.live(({ product, application }) => product !== undefined && !application);

  /** Whoever comes from a card goes straight on with it. */
  begin({ params: { cardId } }: Entry) {
    return this.load(this.cards.pendingApplications(), {
      ok: (pending) => {
        // Pairs each card with its pending application by isSameAccount, since the two ids need
        // not be written alike, so a plain lookup by key would not do.
        const products = baseCardsIn(this.profile).map((card) => ({
          ...card,
          application: [...pending].find(([id]) => isSameAccount(this.profile, id, card.cardId))?.[1],
        }));
        this.road.begin({ products });
        if (products.length === 0) return 'none';
        // A card named on entry must be among the products. If it isn't, nothing is taken up and
        // the list opens with isElsewhere set, even when one card is left to choose.
        const meant = cardId
          ? products.find((product) => isSameAccount(this.profile, product.cardId, cardId))
          : onlyOne(products);
        if (meant) return this.takeUp(meant);
        this.road.set({ isElsewhere: Boolean(cardId) });
        return 'several';
      },
    });
  }

  cardsIntro = () => (this.road.state.isElsewhere ? this.formText.Txt_OtherCard : this.formText.Txt_Cards);

  /**
   * An application already begun takes the place of the limit in the note. Without either, the row
   * has no note.
   */
  cardRows = () =>
    this.road.state.products.map((product) => ({
      title: accountLabel(product),
      note: product.application
        ? this.formText.Txt_Begun
        : product.creditLimitAmount &&
          fillIn(this.formText.Lbl_Limit, { amount: this.money(product, product.creditLimitAmount) }),
      imageIcon: 'c-card',
      payload: product,
    }));

  choose = ({ payload: product }: Tap<ProductDetails>) => this.takeUp(product);

  introduction = () => ({
    title: fillInName(this.formText.Hdr_Benefits, { card: this.road.need('product').accountName }),
    text: this.formText.Txt_Benefits,
  });

  getAOSProductBenefits = () =>
    this.highlights?.benefits?.map((title, index) => ({
      title,
      imageIcon: 'c-tick',
      sectionTitle: index === 0 ? this.formText.Lbl_Benefits : undefined,
    }));

  /**
   * Of the things in the texts, the first one is shown; without any there is no note.
   */
  getAOSThingsSegment = () => this.highlights?.things?.[0];

  private get highlights(): AddOnBenefits | undefined {
    // A product without benefits of its own gets those under 'others'.
    return lookUp(this.benefits, this.road.need('product').productCode, this.benefits['others']);
  }

  // The form

  personToggles = () => this.togglesOf('Ps1Form');
  personInputs = () => this.inputsOf('Ps1Form');
  cardToggles = () => this.togglesOf('Ps2Form');
  cardInputs = () => this.inputsOf('Ps2Form');

  /**
   * An event without a clicked item enters an empty text, which clears the choice.
   */
  setChipsDataAction({ payload: { clickedItem = '' } }: Tap<Selection>, field: InField): void {
    this.enter({ payload: clickedItem }, field);
  }

  /**
   * A field that is no longer asked for keeps its value here. It does no harm to the request,
   * because sending goes through allFields and not through values.
   */
  enter({ payload }: Tap<string>, { id }: InField): void {
    this.road.set({ values: { ...this.road.state.values, [id]: payload } });
  }

  leaveField(_: unknown, { id }: InField): void {
    const { left } = this.road.state;
    // Keeps each id once, however often the customer comes back to the field.
    if (!left.includes(id)) this.road.set({ left: [...left, id] });
  }

  showOptions(_: unknown, { id }: InField) {
    const choosing = this.allFields.find(({ fieldKey }) => fieldKey === id);
    this.road.set({ choosing });
    // With 20 options the plain sheet opens, with 21 the one with a search. A field without
    // options counts as 0.
    return (choosing?.values?.length ?? 0) > shortList ? 'many' : 'few';
  }

  isChoosing = () => this.road.has('choosing');
  optionsTitle = () => this.road.need('choosing').fieldLabel;

  options = () => {
    const { choosing, values } = this.road.state;
    return choosing?.values?.map(({ key, value: title }) => ({
      title,
      isChosen: key === values[choosing.fieldKey],
      payload: key,
    }));
  };

  /**
   * Enters the pick for the field that showOptions stored, so it needs that step before it.
   */
  setDropdownData(option: Tap<string>): void {
    const { fieldKey: id } = this.road.need('choosing');
    this.enter(option, { id });
    const hasNumber = Boolean(this.road.state.values['mobileNumber']);
    // Marks the number as left, so rowOf checks it against the new country at once. An empty
    // number is not marked, or it would be reported as missing before the customer got to it.
    if (id === countryOfNumber && hasNumber && this.rule('isAOSmobilenumincreased'))
      this.leaveField(undefined, { id: 'mobileNumber' });
  }

  canEditName = () => this.road.live(() => this.isNameFixed);

  /**
   * embossName is read before the road changes, while the name is still derived, so the customer
   * starts from the suggestion. From then on, changes to the other names leave this one alone.
   */
  embossNameEdit(): void {
    this.road.set({
      isNameEdited: true,
      values: { ...this.road.state.values, [nameOnCard]: this.embossName },
    });
  }

  hasPerson = () => this.road.live(() => this.isComplete('Ps1Form'));
  /**
   * Checks the first page again too, since its entries can change after the second was filled in.
   */
  canReview = () => this.road.live(() => this.isComplete('Ps1Form') && this.isComplete('Ps2Form'));

  /** What he has entered is not lost without a question, and no application ends without one. */
  leaveForm = () => (this.corrected || this.isFilled ? 'filled' : 'empty');

  /**
   * Any text that is not empty counts, even a single space.
   */
  protected get isFilled(): boolean {
    return Object.values(this.road.state.values).some(Boolean);
  }

  /** What the bank has while he corrects it, where it ends when he leaves. */
  protected get corrected(): AddOnApplication | undefined {
    // Without the rule there is nothing to end on leaving, so a correction alone does not make
    // leaveForm ask.
    return this.rule('isConsentEnabled') ? this.road.state.before : undefined;
  }

  /**
   * Lines without a value drop out, such as an optional choice not made. An empty amount stays,
   * because shown gives it the text for the whole limit.
   */
  summary = (): Line[] => {
    const product = this.road.need('product');
    const { values } = this.road.state;
    return [
      { title: this.formText.Lbl_OnCard, value: accountLabel(product) },
      ...this.allFields.map((field) => ({ title: field.fieldLabel, value: this.shown(field, values) })),
    ].filter(({ value }) => value);
  };

  navigateAosDocUpload() {
    const { cardId } = this.road.need('product');
    // Sends the fields asked for at this moment, in the form entryOf gives them. Empty and
    // unreadable entries are left out rather than sent as empty texts.
    const fields = Object.fromEntries(
      this.allFields.flatMap((field) => {
        const value = this.entryOf(field);
        return value ? [[field.fieldKey, value]] : [];
      }),
    );
    const { before } = this.road.state;
    // During a correction the bank still holds the earlier application, so the advice for an
    // unclear outcome is a different one.
    const whereToLook = before ? this.formText.Txt_MayBeAsBefore : this.formText.Txt_WhereToLook;
    return this.send(this.cards.application(cardId, fields, whereToLook), {
      once: this.road.state.adding,
      ok: (application) => {
        // Storing the application also makes hasForm, hasPerson and canReview false.
        this.road.set({ application });
        return 'docupload';
      },
      failed: (why) => refused(why, this.formText),
    });
  }

  /** What he sends next takes the place of the application that the bank has. */
  correct(): void {
    // The old application is read before the set, so the same step can move it to before and clear
    // it. The values stay, and the form opens filled in; signatures and consent belong to the old
    // application and go.
    this.road.set({
      adding: new Submission(this.road.scope),
      application: undefined,
      before: this.road.state.application,
      signatures: {},
      hasAgreed: undefined,
    });
  }

  protected money({ currencyCode }: ProductDetails, amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }

  /** An application that the bank has already goes on with its documents. */
  private takeUp(product: ProductDetails) {
    const { application } = product;
    const countries = countriesIn(this.commonService.getCurrentLocale()).map(({ code, name }) => ({
      key: code,
      value: name,
    }));
    const forms = this.forms[this.rule('isSgAosEnabled') ? 'SG' : 'HK'];
    const form = formFor(forms, product, countries, this.formText.leastAge);
    // Card, form and application change in one step, so no view meets the form of one card with
    // the application of another. A correction begun earlier is dropped.
    this.road.set({ product, form, application, before: undefined });
    return application ? ('docupload' as const) : ('benefits' as const);
  }

  /**
   * Fields with options become chips here, and inputsOf takes all the others, so each field of a
   * page appears in exactly one of the two.
   */
  private togglesOf(page: FormPage) {
    return this.road.live(({ values }) =>
      this.fieldsOf(page).flatMap(({ fieldKey: id, fieldLabel, options }) =>
        options
          ? {
              options: options.map(({ key, value: name }) => ({
                name,
                value: key,
                checked: key === values[id],
              })),
              sectionTitle: fieldLabel,
              a11yAria: { ariaLabel: fieldLabel },
              kvPayload: { id },
            }
          : [],
      ),
    );
  }

  private inputsOf(page: FormPage) {
    return this.road.live(() =>
      this.fieldsOf(page)
        .filter(({ options }) => !options)
        .map((one) => this.rowOf(one)),
    );
  }

  private get allFields(): readonly AosField[] {
    return [...this.fieldsOf('Ps1Form'), ...this.fieldsOf('Ps2Form')];
  }

  /**
   * The fields depend on the values, so one choice can add or remove others. Before a card is
   * taken up there is no form and the list is empty.
   */
  private fieldsOf(page: FormPage): readonly AosField[] {
    const { form, values } = this.road.state;
    return form ? askedFields(form[page], values) : [];
  }

  private get embossName(): string {
    const { values } = this.road.state;
    // An emptied name stays empty: ?? falls back to the derived one for a missing value only, so
    // the suggestion does not return while the customer is deleting.
    return (this.isNameFixed ? undefined : values[nameOnCard]) ?? embossed(values);
  }

  /** Until he wants another one. A name in other letters gives none, and is written by him. */
  private get isNameFixed(): boolean {
    const { values, isNameEdited } = this.road.state;
    return !isNameEdited && embossed(values) !== '';
  }

  private entryOf(field: AosField): string | undefined {
    // The name on the card may not be in the values yet, so it comes from embossName; anything
    // else is read as typed.
    const typed = field.fieldKey === nameOnCard ? this.embossName : this.road.state.values[field.fieldKey];
    return valueFor(field, typed, (amount) => this.appUtils.readTyped(amount));
  }

  private isValid(field: AosField): boolean {
    const value = this.entryOf(field);
    // Blankness is judged by what was typed, not by the converted value. An optional field with an
    // unreadable entry therefore still fails below instead of passing as empty.
    if (field.isOptional && !this.road.state.values[field.fieldKey]?.trim()) return true;
    return value !== undefined && isAllowed(field, value);
  }

  /** While there is a form: the bank has it only once. */
  private isComplete(page: FormPage): boolean {
    const { product, application } = this.road.state;
    // every is true for an empty list, so without the test for a product a page without a form
    // would count as complete.
    return product !== undefined && !application && this.fieldsOf(page).every((field) => this.isValid(field));
  }

  private rowOf(field: AosField) {
    const { values, left } = this.road.state;
    const { fieldKey: id, fieldLabel, fieldDispType: type } = field;
    const isName = id === nameOnCard;
    const value = isName ? this.embossName : (values[id] ?? '');
    // A field shows its error once it has been left, while isComplete counts it from the start.
    // The button can thus be off with no message in sight.
    const error = left.includes(id) && !this.isValid(field) ? this.problemOf(field, value) : undefined;
    const kvPayload = { id };
    // Dropdowns have their own kind of row and return here, before anything about typing is worked
    // out.
    if (field.values)
      return {
        dropdownTitle: fieldLabel,
        dropdownValue: this.shown(field, values) || (field.isOptional ? '' : this.formText.Txt_Choose),
        dropdownIcon: 'c-chevron-down',
        errorHint: error,
        kvPayload,
      };
    const currency = type === 'AMOUNT' ? this.road.need('product').currencyCode : undefined;
    const view = fieldView({ value, hint: this.hintOf(field), error, currency });
    // Compares the whole rule: a field that allows digits among other characters keeps the
    // ordinary keyboard.
    const isNumber = ruleOf(field, 'ValidChars') === '0-9';
    return {
      ...view,
      inputList: {
        ...view.inputList,
        inputMode: isNumber ? 'numeric' : undefined,
        restrictType: isNumber ? 'NumericOnly' : undefined,
      },
      titleText: fieldLabel,
      variation: type === 'DATE' ? 'date-with-slash' : type === 'AMOUNT' ? 'amount' : undefined,
      maxLength: ruleOf(field, 'MaxLength'),
      disabled: isName && this.isNameFixed,
      kvPayload,
    };
  }

  private hintOf(field: AosField): string | undefined {
    const age = field.fieldKey === 'dateOfBirth' ? ageIn(this.road.state.values) : undefined;
    // A readable birthday replaces the hint with the age. The test is for undefined, because 0 is
    // an age too.
    if (age !== undefined) return fillIn(this.formText.Txt_Age, { age });
    if (field.fieldDispType === 'DATE') return field.fieldHelp ?? this.formText.Hint_Day;
    if (field.fieldDispType !== 'AMOUNT') return field.fieldHelp;
    const product = this.road.need('product');
    const most = ruleOf(field, 'Max') as BankAmount;
    return most
      ? fillIn(this.formText.Txt_Range, { most: this.money(product, most) })
      : this.formText.Txt_NoRange;
  }

  /**
   * Goes from the general to the particular: no choice made, nothing typed, then what is wrong
   * with the entry itself.
   */
  private problemOf(field: AosField, typed: string): string {
    if (field.values) return this.formText.Err_Choice;
    if (!typed.trim()) return this.formText.Err_Missing;
    if (field.fieldDispType === 'DATE') {
      // The days are compared as texts, which gives the right order as long as all three are
      // written with the year first. An unreadable entry has no day and ends in Err_Day.
      const [day, earliest, latest] = [this.entryOf(field), ruleOf(field, 'Min'), ruleOf(field, 'Max')];
      const { leastAge: youngest } = this.formText;
      // With a least age of 18, a day after the latest one is answered with that age. With 0 there
      // is no age to name, and the same day gets Err_Day.
      if (day && latest && day > latest && youngest > 0)
        return fillIn(this.formText.Err_Birthday, { youngest });
      return day && earliest && day < earliest
        ? fillIn(this.formText.Err_TooEarly, { day: showDay(earliest) })
        : this.formText.Err_Day;
    }
    // The hint for an amount names the range, so it serves as the error as well.
    if (field.fieldDispType === 'AMOUNT') return this.hintOf(field) ?? this.formText.Err_Wrong;
    return field.fieldHelp ?? this.formText.Err_Wrong;
  }

  /** As the customer reads it. */
  private shown(field: AosField, values: Values): string {
    const choices = field.values ?? field.options;
    // Gives the label of the chosen key. Without a choice the empty text lets rowOf show its
    // prompt and summary drop the line.
    if (choices) return choices.find(({ key }) => key === values[field.fieldKey])?.value ?? '';
    const entry = this.entryOf(field);
    if (field.fieldDispType === 'AMOUNT')
      return entry ? this.money(this.road.need('product'), entry) : this.formText.Txt_WholeLimit;
    return (field.fieldDispType === 'DATE' && entry ? showDay(entry) : entry) ?? '';
  }
}

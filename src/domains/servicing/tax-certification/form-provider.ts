import { map, type Observable } from 'rxjs';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { emptyForm, remarkPattern, type Residence, type TaxForm } from './form';
import { countryText, text } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    taxForm: TaxForm;
  }
}

/**
 * The form stands in the store, and not in a road: from two of its pages the customer can go to another screen, and
 * finds it again when he comes back. It begins empty each time, and is gone once the bank has it.
 */
export abstract class TaxFormProvider extends LumoraProviderBase {
  protected readonly text = this.texts(text);
  private readonly countryText = this.texts(countryText);

  protected get form(): TaxForm {
    return this.getValue('taxForm') ?? emptyForm;
  }

  protected get countries() {
    return this.countryText.CountryCodeListArray;
  }

  /** Whatever changes, the customer has to agree to the declarations anew. */
  protected fill(change: Partial<TaxForm>): void {
    this.setValue('taxForm', { ...this.form, hasAcknowledged: false, ...change });
  }

  protected fillResidence(index: number, change: Partial<Residence>): void {
    const residences = this.form.residences.map((one, at) => (at === index ? { ...one, ...change } : one));
    this.fill({ residences, hasNamedAll: false });
  }

  protected explain(change: Partial<TaxForm['explanation']>): void {
    this.fill({ explanation: { ...this.form.explanation, ...change } });
  }

  protected live<View>(view: (form: TaxForm) => View): Observable<View> {
    return this.getSubject('taxForm').pipe(map((form = emptyForm) => view(form)));
  }

  protected nameOf = (code: string | undefined) =>
    this.countries.find(({ countryCode }) => countryCode === code)?.label;

  /** Of a field that a list fills. The prompt stands there until then. */
  protected chosenOr = (prompt: string, chosen: string | undefined) => ({
    chosen: chosen ?? prompt,
    dropdownValueVariation: chosen === undefined ? 'neutral' : undefined,
  });

  protected tickOf = (answer: 'agreesToReport' | 'hasNamedAll' | 'hasAcknowledged') =>
    this.live((form) => ({ checkboxInputs: { checked: form[answer] } }));

  protected yesOrNo = (answer: boolean | undefined) => [
    { name: this.text.Txt_CRS_TaxDeclaration_Btn_YES, value: 'YES', checked: answer === true },
    { name: this.text.Txt_CRS_TaxDeclaration_Btn_No, value: 'NO', checked: answer === false },
  ];

  protected remarkView = (value: string) => ({
    ...fieldView({ value, hint: this.text.Txt_CRS_RE_ErrorBOTTOM_MSG }),
    placeholder: this.text.Txt_CRS_RE_PLACE_HOLDER_MSG,
    errorMsg: this.text.Txt_CRS_RE_Error_MSG,
    regExp: remarkPattern,
    maxLength: this.text.Txt_CRS_RE_REMARK_MAX_LENGTH_CHAR,
  });
}

/** Nothing once the customer has taken his answer back. */
export const answerIn = ({ payload: { clickedItem, selected } }: Tap<Selection>): boolean | undefined =>
  selected ? clickedItem === 'YES' : undefined;

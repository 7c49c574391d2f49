/*
 * Turns the residences and the explanation in the form into rows, and writes what is typed or
 * tapped back into it. A view of a residence finds its place in the request and sends it along as
 * `kvPayload`, which comes back as the `index` of the event. Views give no row where a question
 * doesn't apply yet, so each answer brings up the next question.
 */
import { distinctUntilChanged, map } from 'rxjs';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap, ViewRequest } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import {
  areResidencesComplete,
  emptyExplanation,
  hasOtherReason,
  isExplained,
  isExplanationEmpty,
  type NoTinReason,
  type Residence,
  tinPattern,
} from './form';
import { answerIn, TaxFormProvider } from './form-provider';
import { explanations, keysOf, noTinReasons, residenceTitles } from './texts';

/** Where the customer is a tax resident, with his taxpayer numbers, and where he is none although it might seem so. */
export class TaxResidencesFdm extends TaxFormProvider {
  /**
   * No residences give undefined instead of '0', so that the field asks for a choice; two give
   * '2'.
   */
  getTaxationDetail = () =>
    this.live(({ residences: { length } }) => ({
      ...this.chosenOr(this.text.Txt_CRS_TaxationDetail_PLZ_SELECT, length ? `${length}` : undefined),
      kvPayload: 'count',
    }));

  /**
   * Emits only when the number changes, so typing in a residence doesn't build the list anew. Two
   * residences give the ids '0' and '1', and `layout` has to be a key of the page's `repeater`.
   */
  residences = () =>
    this.live(({ residences }) => residences.length).pipe(
      distinctUntilChanged(),
      map((length) =>
        Array.from({ length }, (_, index) => ({ id: String(index), layout: 'residence' as const })),
      ),
    );

  getTaxationTaxResidenceDetail = (request: ViewRequest) =>
    this.within(request, ({ country }, index) => ({
      sectionTitle: this.text[residenceTitles[index]!],
      dropdownTitle: this.text.Txt_CRS_TaxationDetail_COUNTRY_OF_TAX_RESIDENT,
      dropdownValue: this.nameOf(country),
      dropdownIcon: 'c-chevron-down',
    }));

  /**
   * Asked only once there is a country, since a number belongs to one.
   */
  getTaxationTaxTIN = (request: ViewRequest) =>
    this.within(
      request,
      ({ country, hasTin }) =>
        country && {
          sectionTitle: this.text.Txt_CRS_TaxationDetail_TIN,
          options: this.yesOrNo(hasTin),
          a11yAria: { ariaLabel: this.text.Txt_CRS_TaxationDetail_TIN },
        },
    );

  answerTin(tap: Tap<Selection>, index: number): void {
    this.fillResidence(index, { hasTin: answerIn(tap) });
  }

  /**
   * The same limit goes into the pattern, the field's length and `areResidencesComplete`, so that
   * they agree on what is too long.
   */
  getTaxationTaxTINSelection = (request: ViewRequest) =>
    this.within(
      request,
      ({ hasTin, tin }) =>
        hasTin && {
          ...fieldView({ value: tin, hint: this.text.Txt_CRS_TaxationDetail_TIN_Hint }),
          titleText: this.text.Txt_CRS_TaxationDetail_TIN_LABEL,
          errorMsg: this.text.Txt_CRS_TaxationDetail_TIN_LABEL_Error_msg,
          regExp: tinPattern(this.longestTin),
          maxLength: this.longestTin,
        },
    );

  enterTin({ payload: tin }: Tap<string>, index: number): void {
    this.fillResidence(index, { tin });
  }

  /**
   * Compares with false because `hasTin` is undefined until he answers, and then no reasons are to
   * be shown.
   */
  getTaxationTaxTINNoSelection = (request: ViewRequest) =>
    this.within(
      request,
      ({ hasTin, reason }) =>
        hasTin === false && {
          sectionTitle: this.text.Txt_CRS_TaxationDetail_TIN_BTN_NO,
          options: keysOf(noTinReasons).map((key) => ({
            title: this.text[noTinReasons[key]],
            isChosen: key === reason,
            payload: key,
          })),
        },
    );

  /**
   * A second tap on a reason stores null, not undefined: after 'A' and 'A' again it is null, and
   * `getTaxationTaxTINNoErrorMsg` shows its message.
   */
  chooseReason({ payload }: Tap<unknown>, index: number): void {
    const reason = payload === this.form.residences[index]?.reason ? null : (payload as NoTinReason);
    this.fillResidence(index, { reason });
  }

  /**
   * Silent while no reason has been touched, as undefined is not null.
   */
  getTaxationTaxTINNoErrorMsg = (request: ViewRequest) =>
    this.within(request, ({ hasTin, reason }) => hasTin === false && reason === null && this.noReason);

  /**
   * Only reason 'B' takes a remark. One typed earlier stays in the form when another reason is
   * chosen, but the field goes.
   */
  noTinRemark = (request: ViewRequest) =>
    this.within(
      request,
      ({ hasTin, reason, remark }) =>
        hasTin === false &&
        reason === 'B' && {
          ...this.remarkView(remark),
          titleText: this.text.Txt_CRS_TaxationDetail_TIN_BTN_NO_Remark,
        },
    );

  enterNoTinRemark({ payload: remark }: Tap<string>, index: number): void {
    this.fillResidence(index, { remark });
  }

  areResidencesComplete = () => this.live((form) => areResidencesComplete(form, this.longestTin));

  private get longestTin(): string {
    return this.text.Txt_CRS_TAX_DECLARATION_TIN_MAX_LENGTH_CHAR;
  }
  getTaxationFooterAcceptanceeData = () => this.tickOf('hasNamedAll');

  getTaxationFooterBtnStatus({ payload: { checked } }: BoxTap): void {
    this.fill({ hasNamedAll: checked });
  }

  hasNamedAll = () => this.live((form) => form.hasNamedAll);

  explainedCountry = () =>
    this.live(({ explanation: { country } }) => ({ chosen: this.nameOf(country), kvPayload: 'explained' }));

  /**
   * A reason is stored by its place in `explanations`: ticking the third stores 2.
   */
  explanations = () =>
    this.live(({ explanation: { reasons = [] } }) =>
      explanations.map((key, index) => ({
        title: this.text[key],
        isTicked: reasons.includes(index),
        payload: index,
      })),
    );

  /**
   * The list is undefined until the first tap, hence the empty one to start from.
   */
  chooseExplanation({ payload }: Tap<number>): void {
    this.explain({ reasons: toggled(this.form.explanation.reasons ?? [], payload) });
  }

  /**
   * Undefined means untouched and gives no message; an empty list means that all ticks were taken
   * back and gives one.
   */
  getREErrorMsg = () =>
    this.live(({ explanation: { reasons } }) => (reasons?.length === 0 ? [this.noReason] : []));

  getRERemark = () => this.live(({ explanation: { remark } }) => this.remarkView(remark));
  hasOtherReason = () => this.live(hasOtherReason);

  enterRemark({ payload: remark }: Tap<string>): void {
    this.explain({ remark });
  }

  isExplained = () => this.live(isExplained);

  /**
   * Nothing is lost by skipping an empty explanation, so only a begun one leads to the question.
   */
  getREFormSkipnavigation = () =>
    isExplanationEmpty(this.form) ? 'LUMORA_CRS_DECLARATION_ACK' : 'LUMORA_CRS_SKIP';

  /**
   * Empties the whole explanation, its country included.
   */
  skipExplanation(): void {
    this.fill({ explanation: emptyExplanation });
  }

  private get noReason() {
    return { textValue: this.text.Txt_CRS_TaxationDetail_TIN_LABEL_Err_Msg };
  }

  /** A row of the residence for which the page is drawn. Its events say of which it is. */
  private within<View extends object>(
    { $metadata$: { groupLayoutId } }: ViewRequest,
    view: (residence: Residence, index: number) => View | false | '' | undefined,
  ) {
    // The id that `residences` gave the row, as a number again.
    const index = Number(groupLayoutId);
    return this.live(({ residences }) => {
      // Undefined if the number of residences has shrunk below this place, which then gives no
      // row.
      const residence = residences[index];
      const row = residence && view(residence, index);
      // `kvPayload` comes last so that no view can replace it.
      return row ? [{ ...row, kvPayload: index }] : [];
    });
  }
}

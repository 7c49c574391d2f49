/*
 * Takes a customer's reply to a corporate action from the first draft to the bank's answer. Drafts
 * (`option`, `typed`, `note`) stand in the road beside the `election`: opening a sheet fills the
 * draft from the election, and `select` or `saveRemarks` writes it back. `confirm` sends the
 * election, so a draft that was left unsaved doesn't reach the bank. After a success the answer is
 * written into the entitlement, from which the summary reads it; after a failure the holdings are
 * asked for again.
 */
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, fieldView, refused } from '#lumora/providers/views';
import { canChoose, canConfirm, type Election, isPartial, repliedTo } from './corporate-actions';
import { CorporateActionProvider } from './provider-base';
import type { EntitlementOption } from './records';
import * as tags from './tags';
import { errorText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever changes his reply finds the option that he has chosen before. */
    readonly isBondCorporateActionEnhancementEnabled?: boolean;
  }
}

/** What the customer answers, and what has come of it. */
export class CorporateActionReplyFdm extends CorporateActionProvider {
  private readonly errorText = this.texts(errorText);

  /** Whoever has replied begins again. */
  canReply = () => this.road.live(({ entitlement, reply }) => entitlement !== undefined && !reply.isSpent);

  /**
   * Reads the election and not the draft `option`, so a tap in the picker doesn't show here until
   * `select` has run.
   */
  chosenOption = () => this.road.live(({ election }) => ({ chosen: this.nameOf(election) }));
  chosenRemarks = () => this.road.live(({ election }) => ({ chosen: election.remarks }));

  /** What he has left without choosing it is forgotten. */
  resetOptionSelection() {
    const { entitlement, election } = this.road.state;
    if (!entitlement) return 'lost';
    const { quantity } = election;
    // With the rule off, an option that equals the one already replied with is cleared: replied A
    // and election A opens with nothing chosen, while replied A and election B opens with B. With
    // the rule on, the election's option stays in both cases. The comparison is by object
    // identity.
    const { option } = repliedTo(entitlement);
    // Some markets want him to choose anew.
    const isTaken = election.option !== option || this.rule('isBondCorporateActionEnhancementEnabled');
    // The amount is filled in again even where the option is cleared. Without a quantity the field
    // starts empty, which also drops what was typed and left last time.
    this.road.set({
      option: isTaken ? election.option : undefined,
      typed: quantity ? this.appUtils.amountFormatter(quantity) : '',
    });
    return 'open';
  }

  /**
   * `isChosen` compares objects, not numbers, so the option in the road must be one of the
   * entitlement's own. A copy with the same content would show as not chosen.
   */
  options = () =>
    this.road.live(({ entitlement, option }) =>
      entitlement?.options.map((payload) => ({
        title: this.nameOf({ option: payload }) ?? '',
        isChosen: payload === option,
        payload,
      })),
    );

  modifyActionSelectStackOption({ payload: option }: Tap<EntitlementOption>): void {
    this.road.set({ option });
  }

  needsAmount = () => this.road.live(({ option }) => isPartial(option));

  amountField = () =>
    this.road.live(({ entitlement, option, typed }) => {
      if (!entitlement) return undefined;
      const { securityType, oldSecurityCurrencyCode, nominalAmount, lotSize } = entitlement;
      // A lot size that is missing or '1' allows every whole step, so the hint names the limit
      // alone. With a lot size of '1000' it names both the limit and the step.
      const hint = fillIn(!lotSize || lotSize === '1' ? this.text.Txt_UpTo : this.text.Txt_UpToInSteps, {
        limit: this.shown(nominalAmount),
        step: this.shown(lotSize),
      });
      // An empty field isn't marked as wrong, since he may not have begun to type. `canSelect`
      // makes no such exception and puts the missing quantity to `canChoose`. When the amount is
      // wrong, the hint itself serves as the error.
      const isWrong = typed !== '' && !canChoose(entitlement, { option, quantity: this.quantity });
      return fieldView({
        value: typed,
        currency: securityType === 'Bonds' ? oldSecurityCurrencyCode : undefined,
        decimals: 0,
        hint,
        error: isWrong ? hint : undefined,
      });
    });

  /**
   * Keeps the text as it came, even if it is no amount. `amountField` and `canSelect` judge it
   * afterwards through `quantity`, so he can go on correcting it.
   */
  checkInputAmount({ payload: typed }: Tap<string>): void {
    this.road.set({ typed });
  }

  canSelect = () =>
    this.road.live(
      ({ entitlement, option }) =>
        entitlement !== undefined && canChoose(entitlement, { option, quantity: this.quantity }),
    );

  select(): void {
    const { option, election } = this.road.state;
    // An amount counts for a partial option alone. Whoever types 500 and then turns to an option
    // that isn't partial leaves the 500 in `typed`, but none of it goes into the election.
    const quantity = isPartial(option) ? this.quantity : undefined;
    this.road.set({ election: { ...election, option, quantity } });
  }

  editRemarks() {
    const { entitlement, election } = this.road.state;
    this.road.set({ note: election.remarks });
    return entitlement ? 'open' : 'lost';
  }

  remarksField = () => this.road.live(({ note }) => fieldView({ value: note }));

  writeRemarks({ payload: note }: Tap<string>): void {
    this.road.set({ note });
  }

  saveRemarks(): void {
    const { note, election } = this.road.state;
    // Remarks of nothing but blanks become an empty string here, which `confirm` then leaves out
    // of the wish.
    this.road.set({ election: { ...election, remarks: note.trim() } });
  }

  terms = () =>
    this.road.live(({ entitlement, hasAgreed }) =>
      consentView(
        entitlement?.responseDate
          ? fillIn(this.text.Txt_Terms, { date: showDay(entitlement.responseDate) })
          : this.text.Txt_TermsWithoutDay,
        hasAgreed,
      ),
    );

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  /**
   * Documents hold him back before his first reply only: once the entitlement has a
   * `responseSequenceNumber`, this is false whether he has read them or not. It is also false
   * where there are no documents.
   */
  mustReadFirst = () =>
    this.road.live(
      ({ entitlement }) =>
        entitlement !== undefined &&
        entitlement.doc.length > 0 &&
        !entitlement.responseSequenceNumber &&
        !this.hasRead,
    );

  enableConfirmButton = () =>
    this.road.live(
      ({ entitlement, election, hasAgreed }) =>
        entitlement !== undefined && canConfirm(entitlement, { election, hasAgreed, hasRead: this.hasRead }),
    );

  confirm() {
    const { election, hasAgreed: termsAndConditionAgreementFlag, reply } = this.road.state;
    const { option, quantity, remarks } = election;
    // Without an option there is nothing to send, and the method ends before the submission is
    // touched.
    if (!option) return undefined;
    const { optionSequenceNumber } = option;
    const wish = {
      entitlementNumber: this.entitlement.entitlementNumber,
      optionSequenceNumber,
      quantity,
      remarks: remarks || undefined,
      termsAndConditionAgreementFlag,
    };
    // `reply` is the submission in the road that `canReply` and `hasReplied` also look at, so
    // sending under another one would leave both unaware of this reply.
    return this.send(this.actions.reply(wish, this.errorText.Txt_WhereToLook), {
      once: reply,
      spent: () => this.road.set({ tab: 'Replied' }),
      ok: () => {
        const said = {
          responseSequenceNumber: optionSequenceNumber,
          responseQuantity: quantity,
          remarks: wish.remarks,
        };
        // The answer is written into the entitlement under the same fields that a reply from the
        // bank has, so `repliedTo` finds it without another call. `responseSequenceNumber` takes
        // the number of the chosen option.
        this.road.set({ entitlement: { ...this.entitlement, ...said } });
        return 'confirmed';
      },
      failed: (why) => {
        // The count is started before the refusal is handed back, so that the limit in the hint of
        // `amountField` can follow what he holds now.
        this.countAnew();
        return refused(why, this.errorText, this.errorText.Err_Failed);
      },
    });
  }

  /** He may have sold some of it elsewhere. The page says for how much he can reply now. */
  private countAnew(): void {
    // Just the two figures are taken from the new answer. The rest of the entitlement stays the
    // same, its option objects included, which the identity checks in `options` and
    // `resetOptionSelection` depend on.
    this.road.lookAgain(
      this.actions.getViewEntitlementResponse(this.entitlement),
      ({ currentHoldings, nominalAmount }) => ({
        entitlement: { ...this.entitlement, currentHoldings, nominalAmount },
      }),
    );
  }

  // What has come of it

  hasReplied = () => this.road.live(({ reply }) => reply.isDone);

  changeableUntil = (): string => {
    const { responseDate } = this.entitlement;
    return responseDate ? fillIn(this.text.Txt_Confirmed, { date: showDay(responseDate) }) : '';
  };

  /** In Hong Kong it begins closed. */
  getSummaryInfo = () => [
    {
      title: this.text.Txt_ebonds_VCA_Show_Summary,
      accordionBody_layoutName: 'lvq-pg-corporateaction-700-summary' as const,
      expanded: this.commonService.bizParams.bizCode !== 'HKJQW',
    },
  ];

  /**
   * Built from what the entitlement says was replied, not from the election, which he may have
   * changed since. The rows for amount and remarks are left out when there is nothing to put in
   * them.
   */
  summary = () => {
    const { option, quantity, remarks } = repliedTo(this.entitlement);
    return [
      { title: this.entitlement.oldSecurityName, note: this.kindOf(this.entitlement) },
      this.accountLine(),
      { title: this.text.Txt_ebonds_VCA_Information, value: this.nameOf({ option }) },
      ...(quantity ? [{ title: this.text.Lbl_Amount, value: this.shown(quantity) }] : []),
      ...(remarks ? [{ title: this.text.Hdr_ebonds_VCA_Remarks, note: remarks }] : []),
    ];
  };

  // What the analytics hear

  getModifyDetailsTaggingKESL = () => tags.shown('modify', this.seen);
  getRemarksTaggingKESL = () => tags.shown('remarks', this.seen);
  getSuccessTaggingKESL = () => tags.shown('success', this.seen);

  /** One of them is enough. */
  private get hasRead(): boolean {
    // `readHere` holds the documents opened for this entitlement, so having read those of another
    // one doesn't count.
    return this.road.readHere.length > 0;
  }

  /** What he has typed, if it is an amount. */
  private get quantity(): Decimal | undefined {
    return this.appUtils.readTyped(this.road.state.typed);
  }

  /**
   * The name grows in layers, each put into the text of the next. Option 2 without a description
   * starts as the numbered text, then gets its currency if it has one, then the amount if a
   * quantity came along. The picker passes the option alone and so shows no amount; `chosenOption`
   * passes the whole election.
   */
  private nameOf({ option, quantity }: Partial<Election>): string | undefined {
    if (!option) return undefined;
    const { optionSequenceNumber: number, optionCurrencyCode: currency } = option;
    const described = option.optionDescription ?? fillIn(this.text.Txt_Option, { number });
    const name = currency ? fillIn(this.text.Txt_PaidIn, { option: described, currency }) : described;
    return quantity ? fillIn(this.text.Txt_ForAmount, { option: name, amount: this.shown(quantity) }) : name;
  }
}

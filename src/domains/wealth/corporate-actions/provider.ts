import { inject } from '@angular/core';
import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, showPercent } from '#base/money';
import { fillIn, joined, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import {
  canChoose,
  canConfirm,
  CorporateActions,
  type Election,
  isPartial,
  repliedTo,
} from './corporate-actions';
import type {
  EntitlementDetails,
  EntitlementDocument,
  EntitlementEntry,
  EntitlementOption,
  SecurityType,
} from './records';
import * as tags from './tags';
import { errorText, listText, text } from './texts';

const figures = {
  currentHoldings: {
    title: 'Txt_ebonds_VCA_CurrentHoldingsTooltipHdr',
    value: 'Txt_ebonds_VCA_CurrentHoldingsTooltip',
  },
  nominalAmount: {
    title: 'Txt_ebonds_VCA_NominalAmtTooltipHdr',
    value: 'Txt_ebonds_VCA_NominalAmtTooltip',
  },
} as const;

type Figure = keyof typeof figures;

interface Road {
  readonly type?: SecurityType;
  readonly tab: 'Pending' | 'Replied';
  readonly entitlements?: readonly EntitlementEntry[];
  /** The one that he has opened. */
  readonly entitlement?: EntitlementDetails;
  /** The figure about which he wants to know more. */
  readonly figure?: Figure;
  /** The documents that he has opened, by the numbers of their entitlements. */
  readonly read: readonly (readonly [entitlementNumber: string, documentUrl: string])[];
  readonly election: Election;
  readonly hasAgreed: boolean;
  readonly reply: Submission<unknown>;
  /** What he is about to choose or write: it counts once he has said so. */
  readonly option?: EntitlementOption;
  readonly typed: string;
  readonly note: string;
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever changes his reply finds the option that he has chosen before. */
    readonly isBondCorporateActionEnhancementEnabled?: boolean;
  }
}

/** What companies ask of those who hold their shares and bonds. */
export class BondCorporateActionFdm extends LumoraProviderBase {
  private readonly actions = inject(CorporateActions);
  private readonly listText = this.texts(listText);
  private readonly text = this.texts(text);
  private readonly errorText = this.texts(errorText);
  private readonly road = this.flow((scope): Road => ({
    tab: 'Pending',
    read: [],
    election: { remarks: '' },
    hasAgreed: false,
    typed: '',
    note: '',
    reply: new Submission(scope),
  }));

  // Shares or bonds

  begin() {
    this.road.begin();
    return 'open' as const;
  }

  types = () =>
    this.road.live(({ type }) =>
      (['Equities', 'Bonds'] as const).map((payload) => {
        const { Name: title, About: note } = this.text.Types[payload];
        return { title, note, isChosen: payload === type, payload };
      }),
    );

  /** A second tap takes the choice back. */
  typeSelected({ payload }: Tap<SecurityType>): void {
    this.road.set({ type: payload === this.road.state.type ? undefined : payload });
  }

  hasType = () => this.road.has('type');

  // What they are asked

  getEntitlements() {
    if (!this.road.state.type) return 'lost' as const;
    return this.load(this.actions.getEntitlements(), {
      ok: (entitlements) => {
        this.road.set({ entitlements });
        return 'shown';
      },
    });
  }

  isOpen = () => this.road.has('entitlements');

  tabs = () => {
    const { tab } = this.road.state;
    return [
      {
        title: this.listText.Tab_Pending,
        item: { layoutId: 'lvq-pg-corporateaction-pending' as const },
        selected: tab === 'Pending',
      },
      {
        title: this.listText.Tab_Replied,
        item: { layoutId: 'lvq-pg-corporateaction-replied' as const },
        selected: tab === 'Replied',
      },
    ];
  };

  openTab({ payload: { tab } }: Tap<{ readonly tab: { readonly title: string } }>): void {
    this.road.set({ tab: tab.title === this.listText.Tab_Replied ? 'Replied' : 'Pending' });
  }

  pending = () => this.road.live(() => this.rowsOf('Pending'));
  replied = () => this.road.live(() => this.rowsOf('Replied'));
  hasNonePending = () => this.road.live(() => this.rowsOf('Pending').length === 0);
  hasNoneReplied = () => this.road.live(() => this.rowsOf('Replied').length === 0);

  private rowsOf(tab: Road['tab']) {
    const { entitlements = [], type, entitlement } = this.road.state;
    return entitlements
      .filter(
        (one) => one.securityType === type && (one.responseSequenceNumber ? 'Replied' : 'Pending') === tab,
      )
      .map((payload) => ({
        title: payload.oldSecurityName,
        note: joined(
          ' · ',
          this.kindOf(payload),
          payload.responseDate && fillIn(this.listText.Txt_Until, { date: showDay(payload.responseDate) }),
          payload.account.displayAccountNumber,
        ),
        isHighlight: payload.entitlementNumber === entitlement?.entitlementNumber,
        payload,
      }));
  }

  private kindOf({ actionType }: EntitlementEntry): string | undefined {
    return lookUp(this.text, `Txt_${actionType ?? ''}`, undefined);
  }

  getEntitlementNumber({ payload }: Tap<EntitlementEntry>) {
    return this.load(this.actions.getViewEntitlementResponse(payload), {
      ok: (entitlement) => {
        const election = repliedTo(entitlement);
        const reply = new Submission<unknown>(this.road.scope);
        this.road.set({ entitlement, election, reply, hasAgreed: false });
        return 'success';
      },
      failed: (why) => refused(why, this.errorText, this.errorText.Err_Failed),
    });
  }

  // One of them

  /** Whoever has replied begins again. */
  canReply = () => this.road.live(({ entitlement, reply }) => entitlement !== undefined && !reply.isSpent);

  securityName = () => this.entitlement.oldSecurityName;

  getViewEntitlement = () => {
    const { securityType, marketName, oldSecurityCurrencyCode, ...bond } = this.entitlement;
    const { securitySubtype, couponRate, maturityDate, perpetualFlag } = bond;
    if (securityType !== 'Bonds') return joined(' | ', marketName, oldSecurityCurrencyCode);
    // Without the zeros that some replies end it with.
    const rate = showPercent(couponRate && new Big(couponRate).toFixed(), this.appUtils.format);
    return joined(
      ' | ',
      securitySubtype === 'ZERO_COUPON'
        ? this.text.Txt_ebonds_VCA_ZeroCoupon
        : joined(' ', rate, this.text.Txt_ebonds_VCA_Coupon),
      perpetualFlag
        ? this.text.Txt_Perpetual
        : maturityDate && fillIn(this.text.Txt_Matures, { date: showDay(maturityDate) }),
      oldSecurityCurrencyCode,
    );
  };

  description = () => this.entitlement.description ?? '';

  facts = () => {
    return [
      { title: this.text.Lbl_Action, value: this.kindOf(this.entitlement) ?? noValue },
      { title: this.text.Lbl_Until, value: showDay(this.entitlement.responseDate) },
      this.accountLine(),
    ];
  };

  private accountLine() {
    const { displayAccountNumber: value, accountName: note } = this.entitlement.account;
    return { title: this.text.Lbl_Account, value, note };
  }

  figures = () =>
    (['currentHoldings', 'nominalAmount'] as const).map((payload) => ({
      title: this.text[figures[payload].title],
      value: this.shown(this.entitlement[payload]),
      payload,
    }));

  chooseFigure({ payload: figure }: Tap<Figure>): void {
    this.road.set({ figure });
  }

  hasFigure = () => this.road.has('figure');
  isOfHoldings = () => this.road.live(({ figure }) => figure === 'currentHoldings');
  isOfNominal = () => this.road.live(({ figure }) => figure === 'nominalAmount');
  figureName = () => this.text[figures[this.road.need('figure')].title];
  getBcaDetailsInfoTooltip = () => this.text[figures[this.road.need('figure')].value];

  hasDocuments = () => this.entitlement.doc.length > 0;

  documents = () =>
    this.road.live(({ entitlement }) =>
      entitlement?.doc.map((payload) => ({
        title: payload.documentName,
        note: this.readHere.includes(payload.documentUrl) ? this.text.Txt_Opened : undefined,
        imageIcon: 'c-document',
        payload,
      })),
    );

  viewDocumentKESL({ payload: { documentName, documentUrl } }: Tap<EntitlementDocument>): void {
    const { entitlementNumber } = this.entitlement;
    this.road.set({ read: [...this.road.state.read, [entitlementNumber, documentUrl]] });
    this.openPdf({ docTitle: documentName, docUrl: documentUrl });
  }

  // The reply

  chosenOption = () => this.road.live(({ election }) => ({ chosen: this.nameOf(election) }));
  chosenRemarks = () => this.road.live(({ election }) => ({ chosen: election.remarks }));

  /** What he has left without choosing it is forgotten. */
  resetOptionSelection() {
    const { entitlement, election } = this.road.state;
    if (!entitlement) return 'lost';
    const { quantity } = election;
    const { option } = repliedTo(entitlement);
    // Some markets want him to choose anew.
    const isTaken = election.option !== option || this.rule('isBondCorporateActionEnhancementEnabled');
    this.road.set({
      option: isTaken ? election.option : undefined,
      typed: quantity ? this.appUtils.amountFormatter(quantity) : '',
    });
    return 'open';
  }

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
      const hint = fillIn(!lotSize || lotSize === '1' ? this.text.Txt_UpTo : this.text.Txt_UpToInSteps, {
        limit: this.shown(nominalAmount),
        step: this.shown(lotSize),
      });
      const isWrong = typed !== '' && !canChoose(entitlement, { option, quantity: this.quantity });
      return fieldView({
        value: typed,
        currency: securityType === 'Bonds' ? oldSecurityCurrencyCode : undefined,
        decimals: 0,
        hint,
        error: isWrong ? hint : undefined,
      });
    });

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
    this.road.set({ election: { ...election, remarks: note.trim() } });
  }

  terms = () =>
    this.road.live(({ entitlement, hasAgreed: checked }) => ({
      text: entitlement?.responseDate
        ? fillIn(this.text.Txt_Terms, { date: showDay(entitlement.responseDate) })
        : this.text.Txt_TermsWithoutDay,
      checkboxInputs: { checked },
    }));

  agree({ payload: { checked: hasAgreed } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ hasAgreed });
  }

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
    if (!option) return undefined;
    const { optionSequenceNumber } = option;
    const wish = {
      entitlementNumber: this.entitlement.entitlementNumber,
      optionSequenceNumber,
      quantity,
      remarks: remarks || undefined,
      termsAndConditionAgreementFlag,
    };
    return this.send(this.actions.reply(wish, this.errorText.Txt_WhereToLook), {
      once: reply,
      ok: () => {
        const said = {
          responseSequenceNumber: optionSequenceNumber,
          responseQuantity: quantity,
          remarks: wish.remarks,
        };
        this.road.set({ entitlement: { ...this.entitlement, ...said }, tab: 'Replied' });
        return 'confirmed';
      },
      failed: (why) => refused(why, this.errorText, this.errorText.Err_Failed),
      unknown: () => {
        this.road.set({ tab: 'Replied' });
        return 'unknown';
      },
    });
  }

  // What has come of it

  hasReplied = () => this.road.live(({ reply }) => reply.reply !== undefined);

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

  getSelectPgTaggingKESL = () => tags.shown('select', this.seen);
  getLandingTaggingKESL = () => tags.shown('landing', this.seen);
  getDetailsTaggingKESL = () => tags.shown('details', this.seen);
  getModifyDetailsTaggingKESL = () => tags.shown('modify', this.seen);
  getRemarksTaggingKESL = () => tags.shown('remarks', this.seen);
  getSuccessTaggingKESL = () => tags.shown('success', this.seen);
  getDocViewClickKESL = (document: EntitlementDocument) => tags.documentOpened(document, this.seen);

  private get seen() {
    const user = { customerType: this.commonService.customerType, cCSID: this.profile?.customerID };
    return { ...this.road.state, user };
  }

  private get entitlement(): EntitlementDetails {
    return this.road.need('entitlement');
  }

  /** One of them is enough. */
  private get hasRead(): boolean {
    return this.readHere.length > 0;
  }

  private get readHere(): readonly string[] {
    const { read, entitlement } = this.road.state;
    return read.filter(([number]) => number === entitlement?.entitlementNumber).map(([, url]) => url);
  }

  /** What he has typed, if it is an amount. */
  private get quantity(): Decimal | undefined {
    return this.appUtils.readTyped(this.road.state.typed);
  }

  private nameOf({ option, quantity }: Partial<Election>): string | undefined {
    if (!option) return undefined;
    const { optionSequenceNumber: number, optionCurrencyCode: currency } = option;
    const described = option.optionDescription ?? fillIn(this.text.Txt_Option, { number });
    const name = currency ? fillIn(this.text.Txt_PaidIn, { option: described, currency }) : described;
    return quantity ? fillIn(this.text.Txt_ForAmount, { option: name, amount: this.shown(quantity) }) : name;
  }

  /** The nominal amount of a bond, or a number of shares. */
  private shown(amount: Decimal | undefined): string {
    const { securityType, oldSecurityCurrencyCode } = this.entitlement;
    return securityType === 'Bonds'
      ? this.appUtils.formatCurrencyHelper(oldSecurityCurrencyCode, amount)
      : this.appUtils.formatAmount(amount, 0);
  }
}

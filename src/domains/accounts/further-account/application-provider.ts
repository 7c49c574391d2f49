import { inject } from '@angular/core';
import { map } from 'rxjs';
import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { WealthFormProvider } from '#domains/accounts/shared/public';
import { SOW, WealthDeclarations } from '#domains/servicing/source-of-wealth/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, type Line, refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { FurtherAccounts, type PendingAccount } from './further-accounts';
import { FurtherAccountRoad, noCampaign } from './road';
import { text, wealthOfferText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers can say in the app where their money comes from, before they open an account. */
    isAaoSowEnabled: boolean;
    /** They do so on pages of another feature. Elsewhere this road asks them itself. */
    isStandAloneSOWEnabled: boolean;
    /** Digital wealth customers declare that they pay no taxes in the United States. */
    xsellUstaxDeclarationEnabled: boolean;
  }
}

/** The application for a further account: what the customer has to declare for it, and what comes of it. */
export class FurtherAccountApplicationFdm extends WealthFormProvider {
  private readonly accounts = inject(FurtherAccounts);
  private readonly declarations = inject(WealthDeclarations);
  private readonly widgetService = inject(WidgetService);
  private readonly text = this.texts(text);
  private readonly wealthOffer = this.texts(wealthOfferText);
  private readonly road = inject(FurtherAccountRoad);

  hasBegun = () => this.road.has('application');
  hasOpened = () => this.road.live(({ order }) => order.reply?.standing === 'opened');
  isLookedAt = () => this.road.live(({ order }) => order.reply?.standing === 'lookedAt');
  isSent = () => this.road.live(({ order }) => order.reply?.standing === 'sent');

  mustDeclareUsTax = () => this.road.live(() => this.isUsTaxAsked);

  usConsent = () => this.road.live(({ paysNoUsTax }) => consentView(this.wealthOffer.usConsent, paysNoUsTax));

  declareUsTax({ payload: { checked } }: BoxTap): void {
    this.road.set({ paysNoUsTax: checked });
  }

  canOpen = () => this.road.live(({ paysNoUsTax }) => !this.isUsTaxAsked || paysNoUsTax === true);

  openAccount() {
    const { campaign, offeredCode, pending } = this.road.state;
    if (pending) return this.start(this.accounts.resume(pending));
    const { accountType } = this.road.need('offered');
    const { productCode } = this.road.need('product');
    const isOffered = (offeredCode ?? productCode) === productCode;
    return this.start(this.accounts.begin(accountType, productCode, isOffered ? campaign : noCampaign));
  }

  /** The one that the customer has left unfinished. */
  resumeAccount({ payload: pending }: Tap<PendingAccount>) {
    this.road.set({
      product: this.road.pendingProduct(pending, this.text.ProductPending),
      pending,
      paysNoUsTax: false,
    });
    // What he has to declare stands on the product's page.
    return this.isUsTaxAsked ? 'product' : this.openAccount();
  }

  // Where the money comes from

  sowPageNavigation() {
    if (this.rule('isAaoSowEnabled') !== true) return this.cannotOpen('sowError');
    return this.rule('isStandAloneSOWEnabled') === true ? this.interdictSOW() : this.getSOWDetails();
  }

  /** The form begins with what the bank knows. The question about cannabis has a page of its own here. */
  private getSOWDetails() {
    return this.load(this.declarations.getSOWDetails(), {
      ok: ({ declaration: { SowFields, additionalSOWFields = {} } = { SowFields: {} } }) => {
        const known = { SowFields: { ...SowFields, cannabisFlag: undefined }, additionalSOWFields };
        this.road.set({ declaration: new Submission(this.road.scope) });
        this.beginWith(known);
        return 'sowNavigate';
      },
      failed: () => this.cannotOpen('genericError'),
    });
  }

  /** What he has answered here goes ahead of the application. */
  updateSow() {
    const { declaration } = this;
    if (!declaration) return 'declared';
    const SowFields = { ...declaration.SowFields, cannabisFlag: this.road.need('cannabisQuestion') };
    const plan = this.declarations.updateSow({ ...declaration, SowFields }, true, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.road.state.declaration,
      ok: () => {
        this.wealth.begin();
        return 'declared';
      },
      failed: () => this.cannotOpen('genericError'),
    });
  }

  /** Whoever answers there has answered the question about cannabis, too. */
  private interdictSOW() {
    return this.widgetService
      .interdictPage(SOW.INTERDICT, { targetPage: SOW.INTERDICT_PAGE }, SOW.ELB_CHECK, {
        isELBCheckDone: true,
        flowPage: 'AAO',
      })
      .pipe(
        map((answer) => {
          const { sowCode, cannabisFlag, error } = answer?.data ?? {};
          if (sowCode !== SOW.UPD_SUCCESS) return error ? this.cannotOpen('genericError') : 'left';
          if (cannabisFlag !== 'Y' && cannabisFlag !== 'N') return 'cannabis';
          this.road.set({ cannabisQuestion: cannabisFlag });
          return 'answered';
        }),
      );
  }

  getCannabisQuestion = () =>
    this.road.live(({ application }) => {
      const { desc, spouseDesc } = this.text.cannabisQuestion;
      return application?.primarySourceOfWealthFlag ? spouseDesc : desc;
    });

  cannabisAnswers = () =>
    this.road.live(({ cannabisQuestion }) => [
      { name: this.text.Lbl_No, value: 'N', checked: cannabisQuestion === 'N' },
      { name: this.text.Lbl_Yes, value: 'Y', checked: cannabisQuestion === 'Y' },
    ]);

  /** A yes counts once it is confirmed. */
  getCannabisChange({ payload: { clickedItem } }: Tap<Selection>) {
    if (clickedItem === 'Y') return 'success';
    this.road.set({ cannabisQuestion: clickedItem === 'N' ? 'N' : undefined });
    return 'noop';
  }

  getCannabisConfirmation = () =>
    this.road.live(({ application }) => {
      const { fieldConfirmation, spouseFieldConfirmation } = this.text.cannabisConfirmation;
      return application?.primarySourceOfWealthFlag ? spouseFieldConfirmation : fieldConfirmation;
    });

  confirmCannabis(): void {
    this.road.set({ cannabisQuestion: 'Y' });
  }

  /** What he has said before shows again. */
  cannabisSelectionCancelled(): void {
    this.road.set({});
  }

  hasAnswered = () => this.road.has('cannabisQuestion');

  // The end

  finalAccountOpeningSubmit() {
    const { applicationId } = this.road.need('application');
    const plan = this.accounts.submit({
      applicationId,
      cannabisFlag: this.road.need('cannabisQuestion'),
      ...(this.road.state.paysNoUsTax && { usTaxFlag: 'N' }),
    });
    return this.send(plan, {
      once: this.road.state.order,
      ok: ({ standing }) => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        return standing;
      },
      failed: (why) => this.refuse(why),
    });
  }

  openedAccount = () =>
    this.road.live(({ order, product }): Line[] | undefined => {
      if (!order.reply) return undefined;
      const { account, cashReward } = order.reply;
      return [
        { title: this.text.Lbl_Account, value: account?.accountName ?? product?.productName },
        { title: this.text.Lbl_Number, value: account?.displayAccountNumber },
        {
          title: this.text.Lbl_Reward,
          value: cashReward && this.appUtils.formatCurrencyHelper(cashReward.currencyCode, cashReward.amount),
        },
      ].filter(({ value }) => value);
    });

  getApplyAnotherTitle = () =>
    this.road.live(
      ({ product }) =>
        product && fillIn(this.text.applyAnotherContent.title, { productTitle: product.productName }),
    );

  /** Who comes back to the button goes on with what he has begun: the bank might open a second account. */
  private start(request: ReturnType<FurtherAccounts['begin']>) {
    return this.send(request, {
      stepUp: 'ValidateOffer',
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: (application) => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        // What he has told for another account, and not sent, is no declaration for this one.
        this.wealth.begin();
        const { applicationId } = application;
        const { accountType: segmentCode } = this.road.need('offered');
        const { productCode } = this.road.need('product');
        const pending = this.road.state.pending ?? { applicationId, segmentCode, productCode };
        this.road.set({ application, pending, cannabisQuestion: undefined });
        // Where the app can ask where his money comes from, it does, unless the bank knows already.
        const { sourceOfWealthFlag = this.rule('isAaoSowEnabled') === true } = application;
        return sourceOfWealthFlag ? 'wealth' : 'cannabis';
      },
      failed: (why) => this.refuse(why),
    });
  }

  private refuse(why: CallFailure) {
    this.road.set({ eligibilityCheckErr: why.customCode || why.message });
    return refused(why, this.text, this.text.Txt_Refused);
  }

  private cannotOpen(error: 'sowError' | 'genericError') {
    this.road.set({ eligibilityCheckErr: undefined });
    return { key: 'refused', args: { reason: this.text[`Err_${error}`] } } as const;
  }

  private get isUsTaxAsked(): boolean {
    const { offered } = this.road.state;
    return offered?.accountType === 'ZorvKRQ' && this.rule('xsellUstaxDeclarationEnabled') === true;
  }
}

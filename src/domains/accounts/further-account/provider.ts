import { inject } from '@angular/core';
import { map } from 'rxjs';
import { decimalsOf } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { WealthFormProvider } from '#domains/accounts/shared/public';
import { SOW, WealthDeclarations } from '#domains/servicing/source-of-wealth/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { interestPaper, programmePaper, rewardsPaper, termsPaper } from './documents';
import {
  type Begun,
  type Ended,
  FurtherAccounts,
  type Offered,
  type PendingAccount,
  type Product,
  type Reward,
} from './further-accounts';
import * as tags from './tags';
import { text, wealthOfferText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers can say in the app where their money comes from, before they open an account. */
    isAaoSowEnabled: boolean;
    /** They do so on pages of another feature. Elsewhere this road asks them itself. */
    isStandAloneSOWEnabled: boolean;
    /** Each product and each relationship has papers of its own. */
    acqAccountOpeningDynamicTnc: boolean;
    /** Digital wealth customers declare that they pay no taxes in the United States. */
    xsellUstaxDeclarationEnabled: boolean;
  }
}

type Flag = 'Y' | 'N';

const noCampaign = { cpid: '', wvid: '' };

/** Each part may be missing. */
interface Selected {
  readonly advantageImage?: string;
  readonly offers?: Readonly<
    Partial<Record<'title' | 'desc' | 'titleTag' | 'cashrewardsBtnText' | 'tncText', string>>
  >;
}

interface Road {
  readonly order: Submission<Ended>;
  /** What the link has brought. */
  readonly asked: Entry['params'];
  /** With the products that the market names where the bank names none. */
  readonly offered?: Offered & Required<Pick<Offered, 'products'>>;
  /** Of the offer that has led here. */
  readonly campaign: { readonly cpid: string; readonly wvid: string };
  /** For which product it is made, where it names one. */
  readonly offeredCode?: string;
  readonly product?: Product;
  /** The application that he goes on with, in place of a new one. */
  readonly pending?: PendingAccount;
  readonly paysNoUsTax?: boolean;
  readonly application?: Begun;
  /** Of where his money comes from. */
  readonly declaration: Submission<object>;
  readonly cannabisQuestion?: Flag;
  readonly ended?: Ended;
  /** What the bank has said against it. */
  readonly eligibilityCheckErr?: string;
  /** Tells the customer why he can't have an account, where there are words for it. */
  readonly whyNot?: string;
}

export class QjvaccountopeningFdm extends WealthFormProvider {
  private readonly accounts = inject(FurtherAccounts);
  private readonly declarations = inject(WealthDeclarations);
  private readonly widgetService = inject(WidgetService);
  private readonly text = this.texts(text);
  private readonly wealthOffer = this.texts(wealthOfferText);
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    declaration: new Submission(scope),
    asked: {},
    campaign: noCampaign,
  }));

  hasProduct = () => this.road.has('product');
  hasBegun = () => this.road.has('application');
  hasOpened = () => this.road.live(({ ended }) => ended?.standing === 'opened');
  isLookedAt = () => this.road.live(({ ended }) => ended?.standing === 'lookedAt');
  isSent = () => this.road.live(({ ended }) => ended?.standing === 'sent');

  // The products

  /** An offer names its product, and leads to it, as does an application that he has begun. */
  getProducts({ params }: Entry) {
    const { productCode, campaignId = '', waveId = '' } = params;
    return this.load(this.accounts.getProducts(), {
      ok: (told) => {
        const known = told.products?.map(this.named) ?? this.knownProducts;
        // Who has begun one can go on with it in any case.
        const offered = { ...told, products: needed(known ?? (told.pendingApplication && [])) };
        const product = offered.products.find((one) => one.productCode === productCode);
        const campaign = { cpid: String(campaignId), wvid: String(waveId) };
        const offeredCode = typeof productCode === 'string' ? productCode : undefined;
        this.road.begin({ offered, product, campaign, offeredCode });
        const pending = begunIn(offered, params);
        if (pending) this.road.set({ product: this.pendingProduct(pending), pending });
        return product || pending ? 'product' : 'shown';
      },
      failed: ({ customCode, message }) => {
        const reasons: Readonly<Record<string, string>> = this.text.notEligible;
        const whyNot = reasons[customCode];
        this.road.begin({ asked: params, eligibilityCheckErr: customCode || message, whyNot });
        return whyNot ? 'none' : 'error';
      },
    });
  }

  /** The market may have names of its own for its accounts. */
  private readonly named = (product: Product): Product => ({
    ...product,
    productName: this.titles[product.productCode]?.headerTitle ?? product.productName,
  });

  private get titles(): Readonly<Record<string, { readonly headerTitle?: string } | undefined>> {
    return this.text.addtproductSelection;
  }

  /** Those that the market has names for. Which of them a customer can have, the bank says once he opens one. */
  private get knownProducts(): readonly Product[] | undefined {
    const known = Object.entries(this.titles).flatMap(([productCode, { headerTitle: productName } = {}]) =>
      productName ? [{ productCode, productName, description: '', currencyCode: '' }] : [],
    );
    return known.length > 0 ? known : undefined;
  }

  /** What he has begun need not be offered to him any more, and may have no name. */
  private pendingProduct({ segmentCode, productCode = '' }: PendingAccount): Product {
    const offered = this.road.state.offered?.products.find((one) => one.productCode === productCode);
    const names: Readonly<Record<string, string>> = this.text.ProductPending;
    const productName = names[`${segmentCode}_${productCode}`] ?? offered?.productName ?? '';
    return { productCode, currencyCode: '', description: '', ...offered, productName };
  }

  tryAgain = () => ({ key: 'again', args: this.road.state.asked }) as const;
  whyNot = () => this.road.state.whyNot;

  getProductOfferContent = () =>
    this.road.live(({ offered }) => {
      const { advantageImage, offers } = this.selectionFor(offered);
      const reward = offered?.cashReward && this.amountOf(offered.cashReward);
      const [hint, title, txt] = [offers?.titleTag, offers?.title, offers?.desc].map((text) =>
        fillIn(text, { reward }),
      );
      // Only all three make an offer.
      const words = hint && title && txt ? { hint, title, txt } : undefined;
      const imgSrc = advantageImage && this.commonService.getServerAsset(`images/${advantageImage}`);
      return imgSrc || words ? { imgSrc, ...words } : undefined;
    });

  getPendingContent = () =>
    this.road.live(({ offered }) => {
      const payload = offered?.pendingApplication;
      if (!payload) return [];
      const { productName: productDetails } = this.pendingProduct(payload);
      const title = productDetails
        ? fillIn(this.text.ProductPending.pendingInfo, { productDetails })
        : this.text.Txt_Pending;
      return [{ title, imageIcon: 'c-clock', sectionTitle: this.text.Hdr_Pending, payload }];
    });

  productRows = () =>
    this.road.live(({ offered }) =>
      offered?.products.map((product, index) => ({
        title: product.productName,
        value: this.rateOf(product),
        note: product.description,
        sectionTitle: index === 0 ? this.text.Hdr_Choose : undefined,
        payload: product,
      })),
    );

  choose({ payload: product }: Tap<Product>): void {
    this.road.set({ product, pending: undefined, paysNoUsTax: false });
  }

  isWealthCustomer = () => this.road.live(({ offered }) => offered?.accountType === 'ZorvKRQ');
  hasThings = () =>
    this.isWealthCustomer().pipe(map((isWealth) => isWealth && this.wealthOffer.thingsDesc !== ''));

  /** An offer has the page's picture already. */
  wealthPicture = () =>
    this.road.live(({ offered }) => {
      const { advantageImage } = this.wealthOffer;
      const hasPicture = Boolean(this.selectionFor(offered).advantageImage);
      if (offered?.accountType !== 'ZorvKRQ' || hasPicture || !advantageImage) return undefined;
      return { imgSrc: this.commonService.getServerAsset(`images/${advantageImage}`) };
    });

  getKRQProductDetails = () => {
    const terms: readonly string[] = this.wealthOffer.terms;
    return terms.map((title) => ({ title, imageIcon: 'c-tick' }));
  };

  // The papers

  /** Of his relationship. */
  offerPapers = () =>
    this.road.live(({ offered }) => {
      const { cashrewardsBtnText, tncText } = this.selectionFor(offered).offers ?? {};
      return [
        ...(cashrewardsBtnText ? [{ title: cashrewardsBtnText, payload: 'cashRewards' } as const] : []),
        ...(tncText ? [{ title: tncText, payload: 'programTNCS' } as const] : []),
      ].map((paper) => ({ ...paper, imageIcon: 'c-document' }));
    });

  openOfferPaper({ payload: paper }: Tap<'cashRewards' | 'programTNCS'>): void {
    this[paper]();
  }

  private cashRewards(): void {
    const offered = this.road.need('offered');
    const name = rewardsPaper(offered.accountType, this.hasOwnPapers);
    this.openPaper(this.selectionFor(offered).offers?.cashrewardsBtnText, name);
  }

  private programTNCS(): void {
    const offered = this.road.need('offered');
    const name = programmePaper(offered.accountType, this.hasOwnPapers);
    this.openPaper(this.selectionFor(offered).offers?.tncText, name);
  }

  interestEarning(): void {
    const { productCode } = this.road.need('product');
    this.openPaper(this.text.Lnk_Interest, interestPaper(productCode, this.hasOwnPapers));
  }

  productTNCS(): void {
    this.openPaper(this.text.Lnk_Terms, termsPaper(this.road.need('product').productCode));
  }

  // The chosen one

  productName = () => this.road.live(({ product }) => product?.productName);
  productDescription = () => this.road.live(({ product }) => product?.description);

  productDetails = () =>
    this.road.live(
      ({ product }): Line[] | undefined =>
        product &&
        [
          { title: this.text.Lbl_Interest, value: this.rateOf(product) },
          { title: this.text.Lbl_Currency, value: product.currencyCode },
        ].filter(({ value }) => value),
    );

  mustDeclareUsTax = () => this.road.live(() => this.isUsTaxAsked);

  usConsent = () =>
    this.road.live(({ paysNoUsTax: checked }) => ({
      text: this.wealthOffer.usConsent,
      checkboxInputs: { checked },
    }));

  declareUsTax({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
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
    this.road.set({ product: this.pendingProduct(pending), pending, paysNoUsTax: false });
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
      ok: (ended) => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        this.road.set({ ended });
        return ended.standing;
      },
      failed: (why) => this.refuse(why),
    });
  }

  openedAccount = () =>
    this.road.live(
      ({ ended, product }): Line[] | undefined =>
        ended &&
        [
          { title: this.text.Lbl_Account, value: ended.account?.accountName ?? product?.productName },
          { title: this.text.Lbl_Number, value: ended.account?.displayAccountNumber },
          { title: this.text.Lbl_Reward, value: ended.cashReward && this.amountOf(ended.cashReward) },
        ].filter(({ value }) => value),
    );

  getApplyAnotherTitle = () =>
    this.road.live(
      ({ product }) =>
        product && fillIn(this.text.applyAnotherContent.title, { productTitle: product.productName }),
    );

  getAccountTypeClickedSitecatalyst = () => tags.accountTypeClicked(this.road.need('offered').accountType);
  getAddtAcctnameClickedSitecatalyst = ({ productName }: Product) => tags.productClicked(productName);
  getProductTNCSiteCatalyst = () => tags.termsClicked(this.road.need('product').productName);
  getAddtAcctOpeningErrorSiteCatalyst = () => tags.errorShown(this.road.state.eligibilityCheckErr);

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
    return refused(why, this.text);
  }

  private cannotOpen(error: 'sowError' | 'genericError') {
    this.road.set({ eligibilityCheckErr: undefined });
    return { key: 'refused', args: { reason: this.text[`Err_${error}`] } } as const;
  }

  /** What the market's content has for his relationship. */
  private selectionFor(offered: Offered | undefined): Selected {
    const selections: Readonly<Record<string, Selected>> = this.text.productSelection;
    return lookUp(selections, offered?.accountType, {});
  }

  private get isUsTaxAsked(): boolean {
    const { offered } = this.road.state;
    return offered?.accountType === 'ZorvKRQ' && this.rule('xsellUstaxDeclarationEnabled') === true;
  }

  private get hasOwnPapers(): boolean {
    return this.rule('acqAccountOpeningDynamicTnc') === true;
  }

  private rateOf = ({ interestRate }: Product) =>
    interestRate &&
    fillIn(this.text.Txt_Rate, {
      rate: this.appUtils.formatAmount(interestRate, decimalsOf(interestRate)),
    });

  private amountOf = ({ amount, currencyCode }: Reward) =>
    this.appUtils.formatCurrencyHelper(currencyCode, amount);

  private openPaper(docTitle = '', name?: Exclude<keyof (typeof this.text)['pdfs'], 'pdfContent'>): void {
    const { pdfContent, ...addresses } = this.text.pdfs;
    if (name) this.openPdf({ docTitle, docUrl: addresses[name] }, pdfContent);
  }
}

/** The one with which a link goes on. Of several, the bank may list another one. */
function begunIn(
  { accountType: segmentCode, pendingApplication: listed }: Offered,
  { applicationId, productCode }: Entry['params'],
): PendingAccount | undefined {
  if (typeof applicationId !== 'string') return undefined;
  if (listed?.applicationId === applicationId) return listed;
  return {
    applicationId,
    segmentCode,
    productCode: typeof productCode === 'string' ? productCode : undefined,
  };
}

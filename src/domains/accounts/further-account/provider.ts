import { inject } from '@angular/core';
import { map } from 'rxjs';
import { decimalsOf } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { isRefusal, reasonIn } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { interestPaper, programmePaper, rewardsPaper, termsPaper } from './documents';
import { FurtherAccounts, type Offered, type PendingAccount, type Product } from './further-accounts';
import { FurtherAccountRoad } from './road';
import * as tags from './tags';
import { text, wealthOfferText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Each product and each relationship has papers of its own. */
    acqAccountOpeningDynamicTnc: boolean;
  }
}

/** Each part may be missing. */
interface Selected {
  readonly advantageImage?: string;
  readonly offers?: Readonly<
    Partial<Record<'title' | 'desc' | 'titleTag' | 'cashrewardsBtnText' | 'tncText', string>>
  >;
}

/** The accounts that a customer can have beside his own, with what there is to read on them. */
export class QjvaccountopeningFdm extends LumoraProviderBase {
  private readonly accounts = inject(FurtherAccounts);
  private readonly text = this.texts(text);
  private readonly wealthOffer = this.texts(wealthOfferText);
  private readonly road = inject(FurtherAccountRoad);

  hasProduct = () => this.road.has('product');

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
        if (pending)
          this.road.set({ product: this.road.pendingProduct(pending, this.text.ProductPending), pending });
        return product || pending ? 'product' : 'shown';
      },
      failed: (why) => {
        const whyNot = isRefusal(why) ? reasonIn(why) : undefined;
        this.road.begin({ asked: params, eligibilityCheckErr: why.customCode || why.message, whyNot });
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

  tryAgain = () => ({ key: 'again', args: this.road.state.asked }) as const;
  whyNot = () => this.road.state.whyNot;

  getProductOfferContent = () =>
    this.road.live(({ offered }) => {
      const { advantageImage, offers } = this.selectionFor(offered);
      const { cashReward } = offered ?? {};
      const reward =
        cashReward && this.appUtils.formatCurrencyHelper(cashReward.currencyCode, cashReward.amount);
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
      const { productName: productDetails } = this.road.pendingProduct(payload, this.text.ProductPending);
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

  getAccountTypeClickedSitecatalyst = () => tags.accountTypeClicked(this.road.need('offered').accountType);
  getAddtAcctnameClickedSitecatalyst = ({ productName }: Product) => tags.productClicked(productName);
  getProductTNCSiteCatalyst = () => tags.termsClicked(this.road.need('product').productName);
  getAddtAcctOpeningErrorSiteCatalyst = () => tags.errorShown(this.road.state.eligibilityCheckErr);

  /** What the market's content has for his relationship. */
  private selectionFor(offered: Offered | undefined): Selected {
    const selections: Readonly<Record<string, Selected>> = this.text.productSelection;
    return lookUp(selections, offered?.accountType, {});
  }

  private get hasOwnPapers(): boolean {
    return this.rule('acqAccountOpeningDynamicTnc') === true;
  }

  private rateOf = ({ interestRate }: Product) =>
    interestRate &&
    fillIn(this.text.Txt_Rate, {
      rate: this.appUtils.formatAmount(interestRate, decimalsOf(interestRate)),
    });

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

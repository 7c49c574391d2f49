import { inject } from '@angular/core';
import Big from 'big.js';
import { forkJoin, map, switchMap } from 'rxjs';
import { LoansApi } from '#business/api/loans-api';
import { OffersApi } from '#business/api/offers-api';
import { ProfileApi } from '#business/api/profile-api';
import { isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import type { UvroProfile } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Offer } from '#lumora/stores/values';
import { text } from './texts';

const icons = {
  UPGRADE: 'c-star',
  DOWNGRADE: 'c-star',
  PWP: 'c-rewards',
  UPL: 'c-loan',
  UPL_TOPUP: 'c-loan',
  DEPOSIT: 'c-savings',
  CARD: 'c-card',
  INSURANCE: 'c-insurance',
} as const;

/** All others are invitations to another relationship. */
const products: Readonly<Partial<Record<keyof typeof icons, 'points' | 'newLoan' | 'topUp'>>> = {
  PWP: 'points',
  UPL: 'newLoan',
  UPL_TOPUP: 'topUp',
};

/** Those that can be quoted at once. */
const quotes = { HEALTHPLAN: 'healthPlan', HEALTHQUOTE: 'healthQuote', INCOMEGUARD: 'incomeGuard' } as const;

/** Which insurance an offer is for; in Hong Kong by a field of its own. */
const insuranceIn = ({ userFields = [] }: Offer): string | undefined =>
  userFields.find(({ userFieldsKey = '' }) =>
    ['INSURANCE_PRODUCT_ID', 'INSDIGI_HK_USERFIELD'].includes(userFieldsKey),
  )?.userFieldsValue;

/**
 * To change the banking relationship, to pay with points, to borrow, to open an account, to get a card, or to be insured. What else
 * the bank offers has its place on other pages.
 */
interface Invitation extends Offer {
  readonly productCode: keyof typeof icons;
}

const isInvitation = (offer: Offer): offer is Invitation => Object.hasOwn(icons, offer.productCode ?? '');

interface Row {
  readonly title: string;
  readonly descValue?: string;
  readonly imageIcon: string;
  readonly payload: Offer;
}

/** What the bank could do for the customer. */
export class DashboardOffersFdm extends LumoraProviderBase {
  private readonly profileApi = inject(ProfileApi);
  private readonly loansApi = inject(LoansApi);
  private readonly offersApi = inject(OffersApi);
  private readonly text = this.texts(text);

  /** Anew whenever his money has moved. */
  rows = () =>
    this.profileApi.getCustomerProfile().pipe(
      switchMap(() => forkJoin([this.loansApi.getEligibility(), this.offersApi.nboArray(isInvitation)])),
      map(([loans, invitations]) =>
        [...this.loan(loans), ...(invitations ?? []).map(this.invitation)].map((row, index) => ({
          descValue: undefined,
          ...row,
          sectionTitle: index === 0 ? this.text.Hdr_Offers : undefined,
        })),
      ),
    );

  takeUp({ payload }: Tap<Offer>) {
    if (!isInvitation(payload)) return 'cashLoan';
    this.setValue('LUMORA_DATA_OFFER_PAYLOAD', {
      ...payload,
      cpid: payload.campaignId,
      wvid: payload.waveId,
    });
    if (payload.productCode === 'DEPOSIT') {
      const { segCode, pcode, campaignId: cpid, waveId: wvid } = payload;
      return { key: 'account', args: { segCode, pcode, cpid, wvid } } as const;
    }
    if (payload.productCode === 'CARD') {
      const { pcode: productCode, campaignId, waveId } = payload;
      return { key: 'card', args: { productCode, campaignId, waveId } } as const;
    }
    if (payload.productCode === 'INSURANCE') {
      const { campaignId, waveId } = payload;
      const productCode = insuranceIn(payload);
      const key = lookUp(quotes, productCode, 'insurance' as const);
      return { key, args: { productCode, campaignId, waveId } };
    }
    return products[payload.productCode] ?? 'invitation';
  }

  /** As the invitation's screen wants it. */
  campaign = ({ campaignId, waveId, productCode }: Offer) => ({
    campaignId,
    waveId,
    kind: productCode === 'DOWNGRADE' ? 'downgrade' : undefined,
  });

  /** One way leads to all that he can borrow on, so it is the most that counts. */
  private loan(loans: UvroProfile | null): readonly Row[] {
    const own = this.appUtils.getLocalCurrency();
    const offered = (loans?.loanEligibilityDetails ?? []).filter(
      ({ maximumAmount }) => maximumAmount === undefined || isPositive(maximumAmount),
    );
    if (offered.length === 0) return [];
    const [most] = offered
      .flatMap(({ currencyCode = own, maximumAmount = [] }) => (currencyCode === own ? maximumAmount : []))
      .sort((one, other) => new Big(other).cmp(one));
    const amount = most && this.appUtils.formatCurrencyHelper(own, most);
    const descValue = amount && fillIn(this.text.Txt_UpTo, { amount });
    return [{ title: this.text.Btn_CardLoan, descValue, imageIcon: 'c-cash', payload: {} }];
  }

  private readonly invitation = (offer: Invitation): Row => ({
    title: this.text[`Txt_${offer.productCode}`],
    imageIcon: icons[offer.productCode],
    payload: offer,
  });
}

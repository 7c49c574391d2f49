/*
 * Loads what the customer holds, lets him pick one holding, and works out from a refusal what he
 * can do about it. getHoldings begins the road, and the other methods read the holding and the
 * refusal from its state. So a holding has to be chosen, by link or by tap, before holdingLines,
 * buyMore or relationship can answer.
 */
import { inject } from '@angular/core';
import { accountLabel, fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { FundHolding } from '../shared/fund-sales';
import { type Hindrance, hindranceOf } from '../shared/hindrances';
import { headerFor } from '../shared/process-errors';
import { RiskSummaries } from '../shared/risk-summaries';
import { HeldFundProvider } from './provider-base';
import { availableIn, worthOf } from './units';

/** What a customer holds of funds, and what keeps him from selling or switching it. */
export class HeldFundsFdm extends HeldFundProvider {
  private readonly risks = inject(RiskSummaries);

  /** A link can name the fund that he wants to switch, and the account that holds it if there are several. */
  getHoldings({ params }: Entry) {
    const { fundCode, accountId } = params;
    return this.load(this.sales.getHoldings(), {
      ok: (holdings) => {
        // The account narrows the search if the link has one. Without it, a fund that lies in two
        // accounts matches twice, which is why onlyOne stands between the matches and the choice.
        const named = holdings.filter(
          (one) =>
            one.fundCode === fundCode &&
            (!accountId || isSameAccount(this.profile, one.mfAccountId, accountId)),
        );
        const holding = onlyOne(named);
        this.road.begin({ holdings, holding });
        // The state is filled before the outcome is told. A holding that the link has settled
        // comes first; otherwise a list to choose from is told apart from an empty one.
        if (holding) return 'named';
        return holdings.length > 0 ? 'found' : 'none';
      },
      failed: () => 'error',
    });
  }

  /**
   * The whole holding travels as the payload, so chooseHolding can store it without looking it up.
   * Before the holdings are loaded there are no rows, not an empty list.
   */
  holdingRows = () =>
    this.road.state.holdings?.map((holding) => ({
      title: holding.fundName,
      value: this.money(holding.currencyCode, worthOf(holding)),
      note: fillIn(this.text.Txt_Holding, {
        units: this.units(availableIn(holding)),
        account: holding.displayAccountNumber,
      }),
      payload: holding,
    }));

  chooseHolding({ payload: holding }: Tap<FundHolding>): void {
    this.road.set({ holding });
  }

  hasHolding = () => this.isKnown('holding');

  holdingLines() {
    const holding = this.road.need('holding');
    const { currencyCode, productRiskLevel } = holding;
    return [
      { title: this.text.Lbl_Worth, value: this.money(currencyCode, worthOf(holding)) },
      { title: this.text.Lbl_Held, value: this.units(availableIn(holding)) },
      this.priceLine(holding),
      { title: this.text.Lbl_Risk, value: productRiskLevel },
      { title: this.text.Lbl_Account, value: accountLabel(holding) },
    ];
  }

  /** For the same people, into the same account. */
  buyMore() {
    const { fundCode, mfAccountId: accountId } = this.road.need('holding');
    // Looked up in the profile by the holding's account. If the account isn't there,
    // relationshipId is undefined.
    const { cloakedRelNo: relationshipId } = this.relationship();
    return { key: 'buy', args: { fundCode, relationshipId, accountId, HOLDINGS_ENTRANCE: 'BUY' } } as const;
  }

  // What the bank refuses

  getErrorPageHeader = (): string => {
    // Falls back to the general header twice: when nothing has been refused, and when headerFor
    // has none for the code.
    const { refusal } = this.road.state;
    return (refusal && headerFor(this.reasons, refusal.customCode)) ?? this.text.Hdr_Refused;
  };

  lacksProfile = () => this.isHinderedBy('profile');
  lacksKnowledge = () => this.isHinderedBy('knowledge');

  openRiskProfile = () => this.putRight('LUMORA_IRPFNA');
  openKnowledge = () => this.putRight('LUMORA_IRPKNE');

  /** Back from there, he finds his order again, which is priced anew. */
  private putRight(link: 'LUMORA_IRPFNA' | 'LUMORA_IRPKNE') {
    // The old prices go before he leaves, while the units stay. On the way back isKnown and
    // hasUnits call resume before they look at the state.
    this.road.keep({ sellPreconfirmation: undefined, switchPreconfirmation: undefined });
    return this.risks.openPages(link, this.relationship());
  }

  relationship = () => ({
    cloakedRelNo: accountBy(this.profile, this.road.need('holding').mfAccountId)?.cloakedRelNo,
  });

  getErrorSitecatalystPage = () => this.refusalTag(this.road.state.refusal);

  private isHinderedBy(hindrance: Hindrance) {
    // Without a refusal nothing hinders him, and hindranceOf isn't asked.
    return this.road.live(
      ({ refusal }) => refusal !== undefined && hindranceOf(refusal.customCode) === hindrance,
    );
  }
}

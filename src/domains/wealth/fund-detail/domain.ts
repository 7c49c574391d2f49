/*
 * Declares the pages on which a fund is looked at, each loaded when its address is first opened.
 * All ask for a sign-on first. The two mac pages also belong to a purchase under way and open only
 * while isChoosing holds, whereas the two mf pages go by followsInvestor instead.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { type FundOrder, fundPurchaseRoad } from '../fund-buy/public';
import { followsInvestor } from '../shared/chosen-investor';

/**
 * Without a relationship the result is that empty value itself, so callers may only ask whether it
 * is truthy.
 */
const isChoosing = ({ relationship, purchase }: FundOrder) => relationship && !purchase.isSpent;

/** Investors see what a fund is made of and how it has done, and select it. */
export const fundDetail = defineDomain({
  name: 'fund-detail',
  routes: [
    {
      path: 'mutual-fund/mac-300',
      canActivate: [signedOn, fundPurchaseRoad.step(isChoosing)],
      loadComponent: () =>
        import('./screens/selected-funds').then((screen) => screen.FundSelectedForYouComponent),
    },
    {
      path: 'mutual-fund/mac-trade-350',
      canActivate: [signedOn, fundPurchaseRoad.step(isChoosing)],
      loadComponent: () =>
        import('./screens/fund-information').then((screen) => screen.FundInformationComponent),
    },
    {
      path: 'mutual-fund/mf-trade-350',
      canActivate: [signedOn, followsInvestor],
      loadComponent: () => import('./screens/fund').then((screen) => screen.FundDetailComponent),
    },
    {
      path: 'mutual-fund/mf-trade-350-krq',
      data: { isKrq: true },
      canActivate: [signedOn, followsInvestor],
      loadComponent: () => import('./screens/fund-in-short').then((screen) => screen.FundDetailKrqComponent),
    },
  ],
});

import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';
import { offerClick } from '../shared/offer-tags';

export function tabChosen(tab: string): SiteCatalystData {
  const name = `Your Vouchers:${tab}`;
  return offerClick(withCountryCode('MobileApp|Lumora|Rewards|Your Vouchers'), [name, 'Tab', 'Header'], {
    page_inter: `${name} |Tab|Header`,
  });
}

import { KT } from '../../record/record';
import { appMode, appModes } from '../session/mode';
import type { TagContext } from './context';
import { siteCatalyst } from './tags';

const { velgrave, solvane, kestwick } = siteCatalyst;

/** The reports' word for a segment, in every spelling that pages use. */
const brands: Readonly<Record<string, string>> = {
  Velgrave: velgrave,
  velgrave,
  Solvane: solvane,
  solvane,
  Kestwick: kestwick,
  kestwick,
  ZORO: kestwick,
  zoro: kestwick,
};

/** The customer's segment, which from then on has one spelling for all who read it. */
export function getBrandingType(context: TagContext): string | undefined {
  const { brandType = '' } = context;
  const brand = brands[brandType];
  if (brand) context.brandType = /zoro/i.test(brandType) ? 'ZORO' : brand;
  return brand;
}

export function loginStatus(): string | undefined {
  if (appMode() === appModes.signedOn) return 'customer';
  return KT.getSiteCatalystUserRole() ? siteCatalyst.prospectLoginStatus : undefined;
}

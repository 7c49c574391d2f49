/** Whether the customer may go on in the card pages of the container. */
import { KT } from '../../record/record';
import { appMode } from '../session/mode';

declare module '../../record/added-later' {
  interface AddedLater {
    /** "true": the customer has a card of the organisation that needs pages of its own. */
    isCUPCRDAvailable?: 'true' | 'false';
  }
  interface Util {
    r47FilterCProfile(profile: unknown): object | false;
    r47CanToggleWithProfile(profile: unknown): boolean;
    r47CanToggleWithProfileOnClick(profile: unknown, id: string): boolean;
    r47CanToggleQJV(profile: unknown, category?: number | string, id?: string): boolean;
  }
}

const cardCategory = '4';
const specialOrganisation = '881';
const modes = [2, 3, 5];

/** What the checks read of it: texts or numbers, where the bank has any. */
interface Profile {
  readonly accountClusters: readonly Cluster[];
}

interface Cluster {
  readonly catagoryCode?: unknown;
  readonly objAccountInfoTab?: readonly Card[] | null;
}

interface Card {
  readonly orgCode?: unknown;
  readonly cloakedAccountNo?: unknown;
  readonly isCardOnlyRedirectionReq?: unknown;
  readonly UUID?: unknown;
}

type Values = Readonly<Record<string, unknown>>;

const isRecord = (value: unknown): value is Values => typeof value === 'object' && value !== null;
const isListOf = (list: unknown, isOne: (entry: unknown) => boolean) =>
  Array.isArray(list) && list.every(isOne);
const isCluster = (value: unknown) => isRecord(value) && isListOf(value['objAccountInfoTab'] ?? [], isRecord);

/** Nothing when the profile isn't one. Read by hand: no first screen needs a package for it. */
const read = (profile: unknown): Profile | undefined =>
  isRecord(profile) && isListOf(profile['accountClusters'], isCluster)
    ? (profile as unknown as Profile)
    : undefined;

const isCards = ({ catagoryCode, objAccountInfoTab }: Cluster) =>
  String(catagoryCode) === cardCategory && Boolean(objAccountInfoTab);

const isForContainer = ({ isCardOnlyRedirectionReq }: Card) => isCardOnlyRedirectionReq === 'true';

/** A copy of the profile with nothing but the cards that are served in the container. */
export function r47FilterCProfile(profile: unknown): object | false {
  const known = read(profile);
  if (!known) return false;
  const accountClusters = known.accountClusters
    .filter(isCards)
    .map((cluster) => ({ ...cluster, objAccountInfoTab: cluster.objAccountInfoTab?.filter(isForContainer) }))
    .filter(({ objAccountInfoTab }) => objAccountInfoTab?.length);
  return structuredClone({ ...known, accountClusters });
}

/** Whether the container can serve all of the customer's cards. */
export function r47CanToggleWithProfile(profile: unknown): boolean {
  const clusters = read(profile)?.accountClusters.filter(isCards) ?? [];
  const cards = clusters.flatMap(({ objAccountInfoTab }) => objAccountInfoTab ?? []);
  const hasSpecial = cards.some(({ orgCode }) => String(orgCode) === specialOrganisation);
  KT.isCUPCRDAvailable = hasSpecial ? 'true' : 'false';
  return (
    clusters.length > 0 &&
    cards.every(({ cloakedAccountNo }) => cloakedAccountNo) &&
    (Boolean(KT.isCUPCRDNavigationReq) || !hasSpecial)
  );
}

/** Whether the container serves the card with this id. */
export const r47CanToggleWithProfileOnClick = (profile: unknown, id: string): boolean =>
  (read(profile)?.accountClusters ?? [])
    .filter(isCards)
    .flatMap(({ objAccountInfoTab }) => objAccountInfoTab ?? [])
    .some(
      (card) => String(card.UUID) === String(id) && Boolean(card.cloakedAccountNo) && isForContainer(card),
    );

/** Whether the customer may go on in the container: with that card, or with all of them. */
export const r47CanToggleQJV = (
  profile: unknown,
  category: number | string = cardCategory,
  id?: string,
): boolean =>
  KT.r47toggleRequired === 'true' &&
  KT.getAppVersionToggle() === 'true' &&
  (id ? r47CanToggleWithProfileOnClick(profile, id) : r47CanToggleWithProfile(profile)) &&
  String(category) === cardCategory &&
  KT.getIsThin() !== 'true' &&
  modes.includes(appMode());

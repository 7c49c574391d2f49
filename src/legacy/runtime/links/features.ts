/** Deep links to what the newer generations serve. */
import { sendPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { addEntries, refuse } from './entries';

/** By module, the features that will do: markets differ in how money goes to a telephone number. */
const features: Readonly<Record<string, readonly [string, ...string[]]>> = {
  AccountReactivation: ['LUMORA_ACCOUNTREACTIVATION'],
  ESTATEMENT: ['ESTATEMENTS'],
  FHW: ['LUMORA_FHWREPORT'],
  INVESTMENTDOCS: ['LUMORA_WEALTH_STATEMENTS'],
  COD: ['CERTIFICATESDEPOSIT'],
  PromptPayTxn: ['LUMORA_FPSTRANSFER', 'LUMORA_TRANSFER'],
  PromptPayManage: ['LUMORA_FPSPROXIES', 'LUMORA_PAYNOW', 'LUMORA_NPSS', 'LUMORA_PAYMENTS'],
  RiskProfile: ['RISKPROFILE'],
  TALVANE: ['CHATTERMS'],
};

/**
 * Opens the first of these that the market has. On a slow line the customer may have signed on here before the container
 * is there. In a browser it never comes, nor where its files are lost.
 */
export async function openFeature(
  links: readonly [string, ...string[]],
  params?: Readonly<Record<string, unknown>>,
): Promise<void> {
  const hasCome = isThick() && (await session.scope.during(KT.containerSwitch.whenStarted));
  if (!hasCome) return refuse();
  sendPageEvent(document, 'container:KTCommunication', { type: 'deepLink', links, params });
}

addEntries(
  Object.fromEntries(
    Object.entries(features).map(([module, links]) => [module, ({ extra }) => openFeature(links, extra)]),
  ),
);

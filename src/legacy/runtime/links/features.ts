/** Deep links to what the newer generations serve. */
import { sendPageEvent } from '#base/page-events';
import { addEntries } from './entries';

/** By module, the features that will do: markets differ in how money goes to a telephone number. */
const features: Readonly<Record<string, readonly [string, ...string[]]>> = {
  ESTATEMENT: ['ESTATEMENTS'],
  FHW: ['LUMORA_FHWREPORT'],
  INVESTMENTDOCS: ['LUMORA_WEALTH_STATEMENTS'],
  COD: ['CERTIFICATESDEPOSIT'],
  PromptPayTxn: ['LUMORA_FPSTRANSFER', 'LUMORA_TRANSFER'],
  PromptPayManage: ['LUMORA_FPSPROXIES', 'LUMORA_PAYNOW', 'LUMORA_NPSS', 'LUMORA_PAYMENTS'],
  RiskProfile: ['RISKPROFILE'],
  TALVANE: ['CHATTERMS'],
};

addEntries(
  Object.fromEntries(
    Object.entries(features).map(([module, links]) => [
      module,
      () => sendPageEvent(document, 'container:KTCommunication', { type: 'deepLink', links }),
    ]),
  ),
);

/** All ways to the bank: by telephone, in writing, by e-mail, and on foot. */
import '#legacy/runtime/steps/steps';
import type { StepReply } from '#bank/calls';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isThick } from '#legacy/runtime/device/helper';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { commonLogger } from '#legacy/runtime/log/log';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import './contact.css';
import renderNumbers from './numbers.hbs';
import renderWays from './ways.hbs';

/**
 * The form part of the reply type is tied to this constant, so numbersIn and the opening request
 * speak of the same step.
 */
const first = 'contactus/ktro_common_noForm';

const page = 'kettro-contactUs';

/** Those that a telephone can dial. */
const numbersIn = ({ telephones = [] }: StepReply<typeof first, ''>) =>
  telephones.flatMap(({ number = '', ...one }) => {
    // Digits and plus signs are all that stay: "+49 (0)30 12-34" is dialled as "+490301234", while
    // the customer still reads the number as the bank wrote it.
    const dialled = number.replace(/[^\d+]/g, '');
    // A missing number, or one such as "n/a", leaves an empty string and drops the entry, so
    // hasNumbers below counts what can really be dialled.
    return dialled ? [{ ...one, number, dialled }] : [];
  });

interface Visit {
  readonly flow: FormFlow<'contactus'>;
  telephones: ReturnType<typeof numbersIn>;
  leave: () => void;
}

const road = new Road([page], (scope): Visit => ({
  flow: new FormFlow('contactus', scope),
  telephones: [],
  leave: leaveRoad,
}));

export function openContactUs(leave = leaveRoad): void {
  road.end();
  // Set after the road has ended, so that it belongs to the visit that begins now. The help page
  // passes openHelp here, which brings the customer back to the questions.
  road.state.leave = leave;
  const start = { ...bankStep(first, '', {}), viewmode: 'page' } as const;
  void begin(road.state.flow.ask(start), (reply) => {
    const telephones = numbersIn(reply);
    // Kept for showNumbers, which draws them later without asking the bank again.
    road.state.telephones = telephones;
    browserFunc.setHashValue('contactUs');
    const email = KT.getcSEmailID();
    const hasMap = KT.getContactUsLocationKey() === 'true';
    showSteps(page, renderWays({ email, hasMap, hasNumbers: telephones.length > 0 }));
  });
}

function showNumbers(): void {
  const { telephones } = road.state;
  showSteps(page, renderNumbers({ telephones }));
}

/** Android's web view doesn't follow such links itself. */
function dial({ dataset }: HTMLElement, event: Event): void {
  // Elsewhere the link's own behaviour goes on. It is cancelled only where the bridge dials
  // instead.
  if (!isThick() || !KT.getIsAndroid()) return;
  event.preventDefault();
  try {
    bridge.dialNumber?.(dataset['dial'] ?? '');
  } catch (error) {
    SiteCatalystAPI.addToSiteCatalystErrorTracking(siteCatalyst.internalError, error);
    commonLogger(`The phone did not dial: ${String(error)}`);
  }
}

/** What the customer chooses, as it is reported. */
const components: Readonly<Record<string, (event: Event) => void>> = {
  Call: showNumbers,
  Write: (event) => KT.kna.displayKanaForm({ prevPage: page }, event),
  Locations: () => {
    // Read now, because the way back runs openContactUs, which ends this road. Without it that
    // call would fall back to leaveRoad and forget, say, the help page.
    const { leave } = road.state;
    KT.location.loadLocationPage(true, () => openContactUs(leave));
  },
};

bind(document, {
  'tap .contact-leave': () => road.state.leave(),
  'tap [data-contact]': ({ dataset: { contact = '' } }, event) => {
    // Noted before the lookup, so a name that components doesn't have is noted too, and then
    // nothing opens.
    SiteCatalystAPI.contactUsComponent = contact;
    components[contact]?.(event);
  },
  'tap .bankAccBackIcon': () => goToStep('contactPage', 'reverse'),
  'tap [data-dial]': dial,
});

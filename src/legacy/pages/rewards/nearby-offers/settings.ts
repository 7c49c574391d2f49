/** Whether the customer hears of offers near him, and of which. */
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { question } from '#legacy/runtime/device/question';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { commonLogger } from '#legacy/runtime/log/log';
import { browserFunc } from '#legacy/runtime/page/address';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { clearRefusal, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import renderCategories from './categories.hbs';
import { chooseCategory, getLBOMergedRulesObjects, lboEnabled, setLboEnabled } from './choices';
import { checkLboValidationOnAppLaunch } from './launch';
import { page, road } from './road';
import renderSettings from './settings.hbs';
import { texts } from './texts';

export function openSettings(): void {
  // The new state begins with hasSettings false, and it turns true only when the bank's reply
  // arrives.
  road.end();
  const start = { ...bankStep('lboSettings/ktro_common_noForm', '', {}), viewmode: 'page' } as const;
  void begin(road.state.flow.ask(start), serverCallBack);
}

function serverCallBack(): void {
  // With this set, the way back from the offers leads to these settings instead of leaving the
  // road.
  road.state.hasSettings = true;
  browserFunc.setHashValue('offerSettingPage');
  showSteps(page, renderSettings({ title: KT.getLBOContents().LBO_Settings_PageHdr }));
  drawSwitch();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.lboEnableDisablePage);
}

/** As it stands, whatever the customer has pressed. */
function drawSwitch(): void {
  // Only the stored text "true" counts as on, so a customer who has never chosen sees the switch
  // off and no categories.
  const isOn = lboEnabled() === 'true';
  const toggle = elementWithId('ui-flipswitch', HTMLInputElement);
  // The browser has already flipped the box at the tap, so this puts it back when the change
  // didn't succeed.
  if (toggle) toggle.checked = isOn;
  const place = document.getElementById('lboCategoryTarget');
  if (!place) return;
  place.hidden = !isOn;
  if (isOn) renderLBOCategorySelection(place);
}

function renderLBOCategorySelection(place: Element): void {
  const categories = Object.entries(getLBOMergedRulesObjects()).map(([category, { selection }]) => ({
    category,
    isSelected: selection === 'true',
  }));
  showMarkup(place, renderCategories({ categories }));
}

const complain = (errorMsg: string) => showRefusal({ status: 'error', errorCode: '', errorMsg });

function switchOn(): void {
  const { native_enableLBO: enable } = bridge;
  try {
    // Thrown so that a missing function and a failing one end in the same complaint. The choice is
    // stored only after enable has returned.
    if (!enable) throw new Error('The phone has no native_enableLBO');
    enable();
    setLboEnabled(true);
  } catch (error) {
    commonLogger(error);
    complain(texts.notSwitchedOn);
  }
  drawSwitch();
  // Asks the phone only if the stored choice is "true", so after a failed first attempt it does
  // nothing.
  checkLboValidationOnAppLaunch();
}

interface Deregistration {
  readonly isLBODeRegistered?: string;
}

/**
 * Links the two halves of switching off: switchOff asks, and lboDisabledCallBack settles when the
 * phone calls back.
 */
const deregistration = question<Deregistration>();

async function switchOff(): Promise<void> {
  const asking = holdPageFor(deregistration.ask(bridge.native_disableLBO), road.scope);
  // A failed question is logged and leaves no answer, which ends in the complaint below.
  const answer = await road.scope.during(asking.catch(commonLogger));
  drawSwitch();
  if (answer?.isLBODeRegistered !== 'true') complain(texts.notSwitchedOff);
}

/** Holds whoever waits for it: a phone that answers late has still done it. */
export function lboDisabledCallBack(answer: Deregistration = {}): void {
  const isOff = answer.isLBODeRegistered === 'true';
  // Anything but "true" stores the choice as on: with "false", or with no answer at all, the
  // offers count as still running.
  setLboEnabled(!isOff);
  if (isOff) {
    // An answer that comes after switchOff has given up takes its complaint away again.
    clearRefusal();
    SiteCatalystAPI.addToSiteCatalystNonPageTracking(
      siteCatalyst.lboEnabledDisabled.replace('<<Enable/Disable>>', 'Off'),
    );
  }
  drawSwitch();
  // Settled last, because switchOff goes on from here and redraws the switch from the choice
  // stored above.
  deregistration.settle(answer);
}

bind(document, {
  'tap .lbo-leave': leaveRoad,
  'change #ui-flipswitch': (toggle) => {
    // The box shows the wish and not yet the fact: both ways end in drawSwitch, which sets it from
    // storage. A category below is stored as soon as it changes.
    if (toggle instanceof HTMLInputElement && toggle.checked) switchOn();
    else void switchOff();
  },
  'change #lboCategoryTarget input': (box) =>
    box instanceof HTMLInputElement && chooseCategory(box.value, box.checked),
});

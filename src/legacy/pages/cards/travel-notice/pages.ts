/** Where and until when a card travels, so that the bank knows that it is its customer who pays there. */
import '#legacy/runtime/steps/steps';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { choosePlace, selectCountryClicked } from './countries';
import { deleteNotice, drawDashboard, screen } from './dashboard';
import { showTrashIcon } from './deleting';
import { backToDashboard, confirm, continueFunc, showCancelPopup } from './review';
import { page, road, sliding } from './road';
import renderSteps from './steps.hbs';
import './travel-notice.css';
import { addTrip, chooseTravellers, deleteCountry, openEnd } from './trip';

/** Whoever comes from the details of a card takes that one. */
export function open(cardMaskedNo?: string): Promise<void> {
  road.end();
  // Set after the earlier road has ended, so that the number belongs to the new visit. It is
  // undefined for those who come by the menu, which also clears the card of a visit before.
  road.state.cardMaskedNo = cardMaskedNo;
  const asking = road.state.flow.ask({ ...bankStep(screen, '', {}), ...sliding, isOpening: true });
  return follow(asking, (reply) => {
    showPage(page);
    // The page is shown first, because its steps are looked up inside it. Without them nothing is
    // drawn and the hash stays as it was.
    const steps = document.querySelector(`#${page} > .steps`);
    if (!steps) return;
    // The markup of the steps goes in first, then drawDashboard fills its part by id, and only
    // then is that step gone to.
    showMarkup(steps, renderSteps({}));
    drawDashboard(reply);
    goToStep('travelNT-dashboard');
    browserFunc.setHashValue('travelNotice');
  });
}

/**
 * Changes the step and nothing else, so the trip entered so far isn't touched.
 */
const backToTrip = () => goToStep('travelNTAddNew', 'reverse');

// The trash icons share a class but not a handler: one with data-notice deletes a trip at the
// bank, one within #destination goes to deleteCountry.
bind(document, {
  'tap .trvl-leave': returnToAccounts,
  'tap #delLabel, #delLabelAdd': showTrashIcon,
  'tap .showTrashBin[data-notice]': deleteNotice,
  'tap #trvlAddBtn': addTrip,

  'tap .trvl-toDashboard, #trvlDoneBtn': backToDashboard,
  'change #trvlNames input': chooseTravellers,
  'tap #destination .countryElem': selectCountryClicked,
  'tap #destination .showTrashBin': deleteCountry,
  'change #trvlOpenEnd': openEnd,
  'tap #tvlnt-setup-continue': continueFunc,

  'tap .trvl-toTrip': backToTrip,
  'tap #trvlCountries [data-view]': ({ dataset }) => turnTo(dataset['view'] ?? ''),
  'tap #trvlCountries [data-place]': choosePlace,

  'tap #trvlConfirmBtn': confirm,
  'tap #trvlCancelBtn': showCancelPopup,
});

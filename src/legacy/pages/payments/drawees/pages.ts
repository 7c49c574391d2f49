/** The customer's accounts at other banks, from which money can be collected. */
import '#legacy/runtime/steps/steps';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { returnToDecision } from '../shared/return-to-decision';
import { confirmDrawee, draweeAddBtnClick, verifyDrawee } from './add';
import { collect, draweeMakeNewTransactionClick } from './collect';
import { draweeListClick, showDrawees } from './details';
import { draweeConfirmEditClick, draweeDeleteAccountClick, draweeEditBtnClick } from './edit';
import { road } from './road';

/**
 * Ends the road before its flow is read, as what the road holds belongs to one visit. The reply
 * has to pass through showDrawees, because taps on rows are looked up in the list that it keeps.
 */
export function open(): Promise<void> {
  road.end();
  const step = bankStep('draweeAccDetails/ktro_common_noForm', '', {});
  return begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    browserFunc.setHashValue('draweeMgmt');
    showDrawees(reply);
  });
}

/**
 * Gives back a handler and doesn't move yet, so it can be called while the table below is built.
 */
const backTo = (step: string) => () => goToStep(step, 'reverse');

// The order of the steps matters to these handlers. Collecting, editing and removing need a drawee
// that a tap on a row has opened: without one openId is an empty string. The confirmation of a new
// one follows its verification. The handlers that return a promise are wrapped in void, as nothing
// here waits for them.
bind(document, {
  'tap .drawee-mgmt-back-btn': returnToDecision,
  'tap #drawee-mgmt-add-btn': draweeAddBtnClick,
  'tap .external-account-list': (row) => void draweeListClick(row),

  'tap .details_page_back_btn': backTo('drawee-payee-external-account-parent'),
  'tap #drawee-detail-edit-btn': draweeEditBtnClick,
  'tap #drawee_new_txn_btn': draweeMakeNewTransactionClick,

  'tap .edit_page_back_btn': backTo('drawee-details-page'),
  'tap #drawee-edit-next-btn': () => void draweeConfirmEditClick(),
  'tap #drawee_remove_btn': draweeDeleteAccountClick,

  'tap #draweeAddNext': () => void verifyDrawee(),
  'tap .drawee-toAdd': backTo('draweeAdd'),
  'tap #draweeAddConfirm': () => void confirmDrawee(),

  'tap #draweeCollectNext': () => void collect(),
  'tap .drawee-toCollect': backTo('draweeCollect'),
  'tap #draweeCollectDone': returnToAccounts,
});

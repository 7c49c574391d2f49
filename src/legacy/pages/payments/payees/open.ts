import { browserFunc } from '#legacy/runtime/page/address';
import { begin } from '#legacy/runtime/steps/show-steps';
import { addPayee } from './form';
import { showPayees } from './list';
import { type Opening, type PayeeList, road } from './road';

export function open(opening: Opening = {}): Promise<void> {
  road.end();
  road.state.opening = opening;
  const listing = road.state.flow.ask({
    event: 'viewPayees',
    fields: { refreshDashboard: 'true' },
    viewmode: 'page',
    screenName: 'ktro_pmt_viewPayee',
  });
  return begin(listing, (reply: PayeeList) => {
    browserFunc.setHashValue('managePayee');
    road.state.list = reply;
    if (opening.isAdding) addPayee();
    else showPayees(reply);
  });
}

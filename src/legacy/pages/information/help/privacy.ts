/** What the bank does with what it knows of people. It is read on the way to something else, which goes on afterwards. */
import '#legacy/runtime/steps/steps';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { returnTo } from '../shared/return-to';
import { beginWithHelpContent } from './content';
import './help.css';
import renderPrivacy from './privacy.hbs';

const page = 'kettro-privacyUtilities';

const road = new Road([page], (scope) => ({
  flow: new FormFlow('privacyUtilities', scope),
  openedFrom: pages.activePage?.id ?? '',
}));

export function openPrivacy(): void {
  beginWithHelpContent(road, ({ PrivacyPolicy100: { Hdr_Page: title, Sections: sections } = {} }) => {
    const start = { ...bankStep('privacyUtilities/ktro_common_noForm', '', {}), viewmode: 'page' } as const;
    void begin(road.state.flow.ask(start), () => showSteps(page, renderPrivacy({ title, sections })));
  });
}

bind(document, { 'tap .privacy-back': () => returnTo(road.state.openedFrom) });

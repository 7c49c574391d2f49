/** Questions that customers ask, with their answers, and what there is to know of the app. */
import { local } from '#base/storage';
import { foremost } from '#base/told';
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/navigation/title-menu';
import { KT } from '#legacy/record/record';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { openPrivacyPage } from '#legacy/runtime/launch/terms';
import { browserFunc } from '#legacy/runtime/page/address';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import renderAnswer from './answer.hbs';
import { type HelpContent, type Question, beginWithHelpContent } from './content';
import './help.css';
import renderHelp from './help.hbs';
import renderQuestions from './questions.hbs';
import { texts } from './texts';

const page = 'kettro-help';
const topicField = 'helpTopic';

/**
 * The questions kept here are the ones now on the page, not all that the market has.
 */
const road = new Road(
  [page],
  (scope): { readonly flow: FormFlow<'helppage'>; questions: readonly Question[] } => ({
    flow: new FormFlow('helppage', scope),
    questions: [],
  }),
);

export function openHelp(): void {
  // Runs only once the content is there and the old road has ended, so road.state below is that of
  // the new visit. If the content can't be loaded, the bank isn't asked and nothing is drawn.
  beginWithHelpContent(road, ({ FAQ }) => {
    const start = { ...bankStep('helppage/ktro_common_noForm', '', {}), viewmode: 'page' } as const;
    void begin(road.state.flow.ask(start), () => {
      browserFunc.setHashValue('helpPage');
      helponload(FAQ);
    });
  });
}

/** Begins with what is asked most. Some markets have one list for everything. */
function helponload({ GroupList = [], QuestionsList = [] }: HelpContent['FAQ'] = {}): void {
  // Topics need groups to choose from. A market that says nothing of them gets them too, as only
  // the text 'false' turns them off.
  const hasTopics = GroupList.length > 0 && KT.getIsMultipleFAQReq() !== 'false';
  // A row without a value is dropped: with no server name stored, the version stands alone.
  const about = [
    { label: texts.version, value: window.appVersion },
    { label: texts.server, value: local.getItem('serverName') },
  ].filter(({ value }) => value);
  const topic = hasTopics && { id: topicField, label: texts.topic, isPicker: true };
  const hasTerms = KT.getTAndCRuleKeys()?.thirdPartyOptionVisible === 1;
  // Who has come by the menu goes on by it. Visitors have none to go back to.
  const hasMenu = window.navigationFlag && isSignedOn();
  const menu = window.navigationFlag && 'helppage';
  showSteps(page, renderHelp({ menu, hasMenu, topic, hasTerms, about }));
  // One list for everything: all questions show at once, and no picker is set up.
  if (!hasTopics) return showQuestions(QuestionsList);
  // Comes after showSteps, because the picker with this id is part of the page drawn there.
  offerOptions(topicField, {
    title: texts.topic,
    options: GroupList.map(({ GrpId, label }) => ({ value: GrpId, label })),
    chosen: foremost(GroupList)?.GrpId,
    // Groups compare by GrpId. Of questions in the groups A, B, A, choosing A leaves the first and
    // the third, which then have the positions 0 and 1.
    take: (topic) => showQuestions(QuestionsList.filter(({ GrpId }) => GrpId === topic)),
  });
}

function showQuestions(questions: readonly Question[]): void {
  // The same array is kept and drawn, because a tap tells only the position in it. Keeping the
  // full list while drawing a filtered one would open the wrong answer.
  road.state.questions = questions;
  draw('mhelpOptionPopup', renderQuestions({ questions }));
}

bind(document, {
  'tap .help-leave': leaveRoad,
  'tap [data-help-question]': ({ dataset }) => {
    // The attribute is text: "1" opens the second question shown. A missing or odd value finds
    // none, and the page stays.
    const question = road.state.questions[Number(dataset['helpQuestion'])];
    if (question) showSteps(page, renderAnswer(question));
  },
  'tap .helpheaderbackbuttonAnswer': () => goToStep('kettroHelpPage', 'reverse'),
  'tap #helpPrivacy': openPrivacyPage,
  'tap #cmlink_TermsAndConditionLink': () => KT.tncPrivacy.tandcThirdPartyLink('thirdPartyCall'),
  'tap #helpContact': () => KT.contactus.openContactUs(openHelp),
});

/*
 * Lays out the routes of the assessment and what each asks before it opens. Every route wants a
 * customer who is signed on, and then a guard that looks at the road, the state that the screens
 * share. The two ways into the overview begin anew, the question pages depend on asks, and the
 * later screens depend on the questions and the declaration. Screens load on demand, when their
 * route is opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { asks, beginAnew, ckaRoad, steps, undoHalfChange } from './road';

/**
 * Two routes share this loader, the overview's own path and the one for customers sent by other
 * features. Both run beginAnew, so keep their guards alike.
 */
const overview = () => import('./screens/overview').then((screen) => screen.CkaUpdateIntroComponent);
/**
 * One component serves all the question pages. Each route names its page twice, in the data and
 * for asks, and the two must agree with each other and with the path.
 */
const askQuestion = () => import('./screens/ask-question').then((screen) => screen.AskQuestion);

/** Investors say what they have learned, worked in and traded. The bank judges what they may buy. */
export const knowledgeAssessment = defineDomain({
  name: 'knowledge-assessment',
  routes: [
    {
      path: steps.overview,
      data: { link: 'CKA' },
      canActivate: [signedOn, ckaRoad.step(), beginAnew],
      loadComponent: overview,
    },
    {
      // Where other features lead who has never been assessed.
      path: 'cka/declare-cka-100',
      canActivate: [signedOn, ckaRoad.step(), beginAnew],
      loadComponent: overview,
    },
    {
      path: steps.beforeReview,
      canActivate: [
        signedOn,
        ckaRoad.step(({ questions, declaration }) => questions.length > 0 && !declaration.isSpent),
      ],
      // The guard before this wants at least one question on the road and a declaration that isn't
      // spent, so a visit with no questions loaded doesn't get here.
      loadComponent: () => import('./screens/before-review').then((screen) => screen.BeforeReview),
    },
    {
      path: 'cka/cka-questionnaire-200',
      data: { page: '200' },
      canActivate: [signedOn, asks('200')],
      loadComponent: askQuestion,
    },
    {
      path: 'cka/cka-questionnaire-230',
      data: { page: '230' },
      canActivate: [signedOn, asks('230')],
      loadComponent: askQuestion,
    },
    {
      path: 'cka/cka-questionnaire-260',
      data: { page: '260' },
      canActivate: [signedOn, asks('260')],
      loadComponent: askQuestion,
    },
    {
      path: 'cka/cka-questionnaire-300',
      data: { page: '300' },
      canActivate: [signedOn, asks('300')],
      loadComponent: askQuestion,
    },
    {
      path: 'cka/cka-questionnaire-330',
      data: { page: '330' },
      canActivate: [signedOn, asks('330')],
      loadComponent: askQuestion,
    },
    {
      path: 'cka/cka-questionnaire-360',
      data: { page: '360' },
      canActivate: [signedOn, asks('360')],
      loadComponent: askQuestion,
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        undoHalfChange,
        ckaRoad.step(({ questions, declaration }) => questions.length > 0 && !declaration.isSpent),
      ],
      // Guards are started in the order of their list, so undoHalfChange is called before the
      // condition looks at the questions. Moving it down would have them looked at first.
      loadComponent: () => import('./screens/review').then((screen) => screen.CkaReviewComponent),
    },
    {
      path: steps.result,
      canActivate: [signedOn, ckaRoad.step(({ declaration }) => declaration.isDone)],
      // Here the condition is turned round: the earlier screens refuse a spent declaration, while
      // this one wants a declaration that is done.
      loadComponent: () => import('./screens/result').then((screen) => screen.AssessmentResult),
    },
  ],
});

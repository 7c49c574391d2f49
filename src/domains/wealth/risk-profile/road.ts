import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { memberAt } from '#base/member-at';
import { CommonService } from '#core/market/common-service';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { needsAddress } from '../shared/asides';
import { type Answers, checkQnsForAllFilled, type Rules, unanswered } from './answers';
import type { CustomerRelationship, PreprocessReply, ProfilingQuestion, RiskProfile } from './records';

/** What the customer does at each address. */
export const steps = {
  relationship: 'risk-profile/customer-relationship-200',
  profile: 'risk-profile/risk-profile-130',
  legalNotice: 'risk-profile/risk-profile-160',
  finances: 'risk-profile/risk-profile-questionnaire-300',
  goals: 'risk-profile/risk-profile-questionnaire-500',
  review: 'risk-profile/risk-profile-600',
  result: 'risk-profile/risk-profile-700',
} as const;

/** What the customer invests for, and how much: the questions of the page on his goals, where the market has one. */
export const goalPages: readonly number[] = [330, 360];

/** The outside wealth platform wants to know of it. */
interface Challenge {
  readonly flow: string;
  readonly contextId: string;
}

interface Update {
  relationship?: CustomerRelationship;
  /** There was none to choose: the way back from the profile leads out. */
  isOnly?: boolean;
  /** Address of the screen or page from which he was led here, as in the middle of a purchase. */
  cameFrom?: string;
  challenge?: Challenge;
  profile?: RiskProfile;
  answers: Answers;
  /** What the bank has made of the answers last. */
  rated?: PreprocessReply;
  readonly update: Submission;
}

/** What the market asks, for a component that is being made. */
export const marketRules = (): Rules =>
  inject(AppStore).getGlobalConfig().functionsEligible.riskProfile ?? {};

/** One update of a risk profile. Who leaves it keeps the old one. */
export const riskProfileRoad = new Road(
  (scope): Update => ({ answers: unanswered, update: new Submission(scope) }),
  steps.relationship,
  [needsAddress],
);

/** Else the phone has led him here, where a page showed last. */
const comesFromPage = (address: string): boolean =>
  address.startsWith('/lumora') && inject(CommonService).isLumoraFlow;

/** Who comes back from an update begins another. The outside platform names its challenge in the link. */
export const beginAnew: CanActivateFn = ({ queryParamMap }) => {
  if (riskProfileRoad.state.update.isSpent) riskProfileRoad.end();
  const router = inject(Router);
  const navigation = router.currentNavigation();
  // `WayBack.leadOn` says so, and pages do. On the way back from a later step, the address left is that step's.
  const isLed = memberAt(navigation?.extras.state, 'isAside') === true || comesFromPage(router.url);
  if (navigation?.trigger === 'imperative' && isLed) riskProfileRoad.state.cameFrom = router.url;
  const [flow, contextId, relayState] = ['flow', 'contextId', 'relayState'].map((key) =>
    queryParamMap.get(key),
  );
  if (flow && contextId) riskProfileRoad.state.challenge = { flow, contextId };
  if (relayState) inject(AppStore).addCustStore('actionChallengeRelayState', relayState);
  return true;
};

export const isAnswering = ({ profile, update }: Update): boolean => profile !== undefined && !update.isSpent;

export const isAnswered = ({ profile, answers, update }: Update): boolean =>
  profile !== undefined && !update.isSpent && checkQnsForAllFilled(answers, profile);

export const stepOf = ({ page }: ProfilingQuestion): string =>
  `risk-profile/risk-profile-questionnaire-${page}`;

/** In the order in which they are asked. */
export function questionsIn({ profile }: Update, { simplified }: Rules): readonly ProfilingQuestion[] {
  const questions = (profile?.profilingQuestions ?? []).toSorted((one, other) => one.page - other.page);
  if (!simplified) return questions;
  const isGoal = ({ page }: ProfilingQuestion) => goalPages.includes(page);
  return [...questions.filter((one) => !isGoal(one)), ...questions.filter(isGoal)];
}

/** The address after this question, or after the finances. */
export function stepAfter(question: ProfilingQuestion | undefined, rules: Rules): string {
  const questions = questionsIn(riskProfileRoad.state, rules);
  const next = questions[question ? questions.indexOf(question) + 1 : 0];
  if (!next) return steps.review;
  return rules.simplified && goalPages.includes(next.page) ? steps.goals : stepOf(next);
}

/** Whoever opens one question from the review, or from the page on his goals, goes back there. */
export const inReview = { queryParams: { review: true } };

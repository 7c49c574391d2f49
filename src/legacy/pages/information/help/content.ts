/** The questions and the privacy statement are those of the newer pages: the market has them once, in its languages. */
import { settings } from '#base/settings';
import { KT } from '#legacy/record/record';
import { asCallFailure, CallFailure } from '#legacy/runtime/calls/failure';
import { getText } from '#legacy/runtime/calls/request';
import { reportFailure } from '#legacy/runtime/flow/report-failure';
import type { Road } from '#legacy/runtime/flow/road';
import { holdPageFor } from '#legacy/runtime/page/loader';

export interface Question {
  readonly label: string;
  /** Markup. */
  readonly answer: string;
}

export interface HelpContent {
  readonly FAQ?: {
    readonly GroupList?: readonly { readonly GrpId: string; readonly label: string }[];
    readonly QuestionsList?: readonly (Question & { readonly GrpId: string })[];
  };
  readonly PrivacyPolicy100?: {
    readonly Hdr_Page?: string;
    readonly Sections?: readonly { readonly title: string; readonly text: string }[];
  };
}

const lastResort = 'en';

async function read(locale: string): Promise<HelpContent> {
  const address = `${settings.services.content.v2}/${locale}/help.json`;
  return JSON.parse(await getText(address)) as HelpContent;
}

/** A language that has none gets English. */
const load = (locale = KT.getCurrentLocale()): Promise<HelpContent> =>
  read(locale).catch((error: unknown) => {
    if (error instanceof CallFailure && error.status === 404 && locale !== lastResort)
      return load(lastResort);
    throw error;
  });

/**
 * Begins the road with it. Who can't have it is told, and may try again: the page that shows, which may be the road's
 * own, stays as it is.
 */
export const beginWithHelpContent = <State extends object>(
  road: Road<State>,
  goOn: (content: HelpContent) => void,
): void =>
  void road.scope.during(holdPageFor(load(), road.scope)).then(
    (content) => {
      road.end();
      goOn(content);
    },
    (error: unknown) => reportFailure(asCallFailure(error)),
  );

/** What customers say of the app, in a survey that a partner runs. */
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { _setUserDetails, setOpinionLabValues } from './record';
import { openSurvey } from './survey';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface OpinionLab {
    _setUserDetails: typeof _setUserDetails;
    setOpinionLabValues: typeof setOpinionLabValues;
  }
}

const row = 'opinionLab';

const opinionLab = {
  _setUserDetails,
  setOpinionLabValues,
  /** The survey follows, when nobody is signed on any more. */
  setNavigationFeedback: (_: 'feedbackCountFlag', value: 'true', userId: string) =>
    void _setUserDetails(userId, 'true', value, true),
  getOpinionlabUrl: openSurvey,
};

extendRecord({ opinionLab });

if (KT.getOpinionLabURL()) {
  addEntries({ opinionLab: openSurvey });
  addMenuItems({ url: row, group: 'information', label: texts.feedback, open: openSurvey });
}

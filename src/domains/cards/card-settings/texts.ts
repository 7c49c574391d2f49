import { combineLatest, map } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import { controlsTexts } from '#domains/cards/card-controls/public';
import content from './texts/postlogin.en.json';

export type Texts = (typeof content)['CardSettings_200'];

const load = textsOf('postlogin', content);
const loadOfControls = textsOf('postlogin', controlsTexts);

/** For a component that is being made. */
export const loadTexts = () => load('CardSettings_200');

export type SwitchTexts = Texts &
  (typeof content)['CardOverseasActivation_100'] &
  Pick<
    (typeof controlsTexts)['CardOverseasActivation_A200'],
    'Lbl_CardOverseasActivation_Error_Title' | 'Txt_CardOverseasUse_Error_Desc'
  >;

/** With what is said of a card's use abroad, wherever it is settled. */
export const loadSwitchTexts = () =>
  combineLatest([
    loadTexts(),
    load('CardOverseasActivation_100'),
    loadOfControls('CardOverseasActivation_A200'),
  ]).pipe(map(([texts, period, failure]): SwitchTexts => ({ ...failure, ...period, ...texts })));

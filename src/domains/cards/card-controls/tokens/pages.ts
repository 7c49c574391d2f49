/*
 * Shows the shops that have a card on file and lets its holder stop or allow one. Entering the
 * list loads the shops; a tap notes the shop and opens the sheet that fits its state. Confirming
 * sends the change and closes the sheet, opens the failure sheet, or returns to the list if the
 * end is unknown.
 */
import {
  back,
  button,
  call,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  section,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { tokensText as text } from '../texts';

const tokens = provider('CardTokens');
const start = open('lvq-pg-cardcontrols-tokens');

export const list = page({
  title: text.Hdr_Tokens,
  entry: call(tokens.getTokens, {
    listed: enter,
    gone: open('lvq-pg-managecards-cards'),
    error: open('lvq-pg-cardcontrols-no-tokens'),
  }),
  blocks: [
    paragraph(text.Txt_Tokens, { when: tokens.hasTokens }),
    section({}, [
      ways(
        tokens.rows,
        tagged(
          tokens.addToM4MSitecatalystToggle,
          call(tokens.mastercardTokenToggle, {
            stop: open('lvq-pg-cardcontrols-stop-token'),
            allow: open('lvq-pg-cardcontrols-allow-token'),
          }),
        ),
      ),
    ]),
    emptyList(text.Txt_None, { when: tokens.hasNone }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

/**
 * Shared by both sheets. Without a chosen shop the entry leads to the list, because the summary
 * can't be built without one.
 */
const speedBump = {
  entry: onlyIf(tokens.hasToken, start),
  details: tokens.summary,
  blocks: [
    button(text.Txt_TollwayReg_TNC_Header, tell(tokens.openSpeedBumpTermsAndConditions), { look: 'link' }),
  ],
};
/**
 * One call serves both sheets, as the provider works out the direction from the chosen shop.
 */
const turn = call(tokens.mastercardSpeedbump, {
  turned: close(),
  refused: replace('lvq-pg-cardcontrols-token-failed'),
  unknown: start,
});

export const stop = confirmSheet({
  title: text.Hdr_Stop,
  intro: text.Txt_Stop,
  ...speedBump,
  confirm: [text.Btn_Stop, turn],
});

export const allow = confirmSheet({
  title: text.Hdr_Allow,
  intro: text.Txt_Allow,
  ...speedBump,
  confirm: [text.Btn_Allow, turn],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

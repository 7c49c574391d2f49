/*
 * Declares the statement pages as data: each ties texts, rows and taps to methods of the two
 * providers and holds no state itself. The cards page asks findCards whether to stay or to go on
 * to a list, a list loads the statements on entry, and a tapped row is saved before the detail
 * sheet opens. The year picker and the detail sheet live on what was loaded or saved earlier, so
 * their entry is guarded, with the start as the way out.
 */
import { openPaper } from '#business/open-paper';
import {
  back,
  block,
  button,
  call,
  choice,
  click,
  close,
  details,
  emptyList,
  enter,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  section,
  sheet,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { detailText, listText, remainingText } from './page-texts';

const statement = provider('Statement');
const detail = provider('StatementDetail');
const row = 'v2-label-icon-group';

const start = open('lvq-pg-cardstatement-cards');
/**
 * The keys are the ones that the provider's listOf returns, so a renamed key has to change in both
 * places. findCards and getNextPageId share the map because both end in listOf.
 */
const lists = {
  cardsStatementsYearSelection: open('lvq-pg-cardstatement-years'),
  cardsStatementsNonYearSelection: open('lvq-pg-cardstatement-list'),
};
const notAnswered = open('lvq-pg-cardstatement-unavailable');

/**
 * hasCards and hasNoCards are both false until the listing has arrived, so neither text shows too
 * early.
 */
export const cards = menuPage({
  title: listText.Hdr_Cards,
  entry: call(statement.findCards, { cards: enter, ...lists, error: notAnswered }),
  rows: [
    paragraph(listText.Txt_Cards, { when: statement.hasCards }),
    emptyList(listText.Txt_NoCards, { when: statement.hasNoCards }),
    section({}, [ways(statement.cardRows, call(statement.getNextPageId, lists))]),
  ],
});

export const unavailable = unavailablePage({
  title: listText.Hdr_Unavailable,
  start: call(statement.tryAgain, { again: start }),
  leave,
});

/**
 * Saving comes first, because the sheet takes its content from the detail provider.
 */
const showDetail = tell(detail.saveStatementId, { then: open('lvq-pg-cardstatement-detail') });

/**
 * Builds both lists, which differ only in their rows. 'none' means that no card is known and leads
 * to the card choice; a card without statements still counts as 'shown' and gets the empty text.
 */
const list = (rows: Parameters<typeof menuPage>[0]['rows']) =>
  menuPage({
    title: listText.Hdr_Statements,
    entry: call(statement.getPastStatements, { shown: enter, none: start, error: notAnswered }),
    onBack: tell(statement.callNPS, { then: back }),
    rows: [
      block(row, { from: statement.card, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
      emptyList(listText.Txt_None, { when: statement.hasNoStatements }),
      ...rows,
    ],
  });

/**
 * The rows follow the year held by the provider, so picking another one needs no new request.
 */
export const byYear = list([
  choice(listText.Lbl_StatementYear, statement.chosenYear, open('lvq-pg-cardstatement-year'), {
    when: statement.hasStatements,
  }),
  section({}, [ways(statement.statementsOfYear, showDetail)]),
]);

export const all = list([section({}, [ways(statement.allStatements, showDetail)])]);

export const year = pickerSheet({
  title: listText.Lbl_StatementYear,
  entry: onlyIf(statement.hasStatements, start),
  options: statement.years,
  onPick: tell(statement.selectedCheckbox, { then: close() }),
});

/**
 * Transactions, conversion and payment each hang on their own condition, while the paper button
 * carries none here and takes its state from detail.paper.
 */
export const one = sheet({
  titleFrom: detail.statementTitle,
  tag: detail.getPastStatementLoadSiteCatalyst,
  entry: onlyIf(detail.hasStatement, start),
  blocks: [
    block(row, {
      from: detail.balance,
      set: {
        layoutVariation: 'centre',
        titleVariation: 'normal-neutral',
        valueVariation: 'primary-strong',
        a11yUIUXAria: { titleIconAria: { ariaLabel: detailText.Btn_Remaining } },
      },
      on: {
        titleIconClicked: tagged(
          click(
            'MobileApp|Lumora|Cards Dashboard|Card Statement Detail',
            'Remaining Statement Balance:Tooltip',
            { action: 'MobileApp|Lumora|Cards Dashboard|Card Statement Detail_e:interaction-click' },
          ),
          open('lvq-pg-cardstatement-remaining'),
        ),
      },
    }),
    paragraph(detailText.Txt_Overdue, { when: detail.isOverdue }),
    details(detail.facts),
    note(detailText.Txt_Converted, { when: detail.isConverted }),
    paragraph(detailText.Txt_Older, { when: detail.hasNoSummary }),
    way(detailText.Btn_Transactions, toScreen('CARDTXN', detail.getBillTransactionParams), {
      icon: 'c-history',
      when: detail.hasSummary,
    }),
    way(detailText.Btn_Convert, toScreen('STATEMENTEPP', detail.cardOfStatement), {
      icon: 'c-calendar',
      note: detailText.Txt_Convert,
      when: detail.canConvert,
    }),
  ],
  footer: [
    button(detailText.Btn_Pay, toScreen('PAYTHISCARD', detail.payStatement), { when: detail.canPay }),
    block('v2-button', {
      from: detail.paper,
      set: { text: detailText.Btn_Pdf, buttonVariation: 'secondary-block' },
      on: {
        buttonClicked: openPaper,
      },
    }),
  ],
});

/**
 * Fixed texts without a provider, so no entry guard is needed.
 */
export const remaining = sheet({
  title: detailText.Btn_Remaining,
  blocks: [
    paragraph(remainingText.Txt_StatementBalRemainder_Desc1),
    paragraph(remainingText.Txt_StatementBalRemainder_Desc2),
  ],
  footer: [button(remainingText.Txt_StatementBalRemainder_Close, close())],
});

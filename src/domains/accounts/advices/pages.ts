/*
 * Lays out the way to an advice: choose a kind, for relationships choose one of them, then read a
 * list narrowed by year and month. The Advice provider loads and holds the data, while the pages
 * say what is shown and where its keys lead. Pages and pickers that need loaded data guard their
 * entry and name the kinds page as the way back.
 */
import { openPaper } from '#business/open-paper';
import {
  call,
  choice,
  close,
  emptyList,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  page,
  pickerSheet,
  provider,
  section,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { kindsView, monthView, relationshipsView, yearView } from './tags';
import { text } from './texts';

const advice = provider('Advice');
const start = open('lvq-pg-eadvice-kinds');
/**
 * Shared by the card, bank and relationship calls, so the three ways to a list agree on where
 * success and error lead.
 */
const listed = { success: open('lvq-pg-eadvice-list'), error: open('lvq-pg-eadvice-unavailable') };

export const kinds = menuPage({
  title: text.Hdr_Advices,
  tag: kindsView,
  entry: enter,
  intro: text.Txt_Advices,
  rows: [
    section({}, [
      way(text.Hdr_Card, call(advice.getCardAdvice, listed), { icon: 'c-card', note: text.Txt_Card }),
      way(text.Hdr_Bank, call(advice.getBankAdvice, listed), { icon: 'c-wallet', note: text.Txt_Bank }),
      way(
        text.Hdr_Relationships,
        call(advice.getRelationshipDetail, {
          success: open('lvq-pg-eadvice-relationships'),
          error: open('lvq-pg-eadvice-unavailable'),
        }),
        { icon: 'c-people', note: text.Txt_Relationships },
      ),
    ]),
  ],
});

export const unavailable = errorSheet({ title: text.Hdr_Unavailable, message: text.Txt_Unavailable });

/**
 * The guard asks whether relationships were loaded, not whether there are some, so an empty answer
 * still enters and shows the text for none.
 */
export const relationships = menuPage({
  title: text.Hdr_Relationships,
  tag: relationshipsView,
  entry: onlyIf(advice.hasRelationships, start),
  rows: [
    emptyList(text.Txt_None, { when: advice.hasNoRelationships }),
    section({}, [ways(advice.relationships, call(advice.getRelationshipAdvice, listed))]),
  ],
});

/**
 * The conditions hasNone and hasAdvices are opposites: either the empty text shows or both choices
 * do. The rows come from the month chosen, and a tap is tagged before the paper it carries is
 * opened.
 */
export const list = page({
  titleFrom: advice.listTitle,
  tag: advice.getAdviceSiteCatalyst,
  entry: onlyIf(advice.isListed, start),
  blocks: [
    emptyList(text.Txt_None, { when: advice.hasNone }),
    choice(text.Lbl_Year, advice.yearField, open('lvq-pg-eadvice-years'), { when: advice.hasAdvices }),
    choice(text.Lbl_Month, advice.monthField, open('lvq-pg-eadvice-months'), { when: advice.hasAdvices }),
    section({}, [ways(advice.shown, tagged(advice.getNoticeAdviceActionSiteCatalyst, openPaper))]),
  ],
});

/**
 * The sheet closes once the year is taken. Choosing another year also moves the month, so the list
 * behind it does not keep a month of the old year.
 */
export const years = pickerSheet({
  title: text.Hdr_Year,
  tag: yearView,
  entry: onlyIf(advice.isListed, start),
  options: advice.years,
  onPick: tell(advice.chooseYear, { then: close() }),
});

/**
 * Offers the months of the year chosen at that moment, and leaves the year as it is.
 */
export const months = pickerSheet({
  title: text.Hdr_Month,
  tag: monthView,
  entry: onlyIf(advice.isListed, start),
  options: advice.months,
  onPick: tell(advice.chooseMonth, { then: close() }),
});

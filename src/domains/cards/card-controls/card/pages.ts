/*
 * Lays out the page of a single card as rows, and the error pages it falls back on. Entry loads
 * the card into the shared visit, which the conditions, labels and calls of the rows then read.
 * Each way pairs a live condition with a step, so rows come and go as the card's state changes. A
 * call's answer is a key that picks the next page, and no answer leaves the customer here.
 */
import { plasticText } from '#domains/cards/supplementary-card/public';
import {
  block,
  call,
  enter,
  errorSheet,
  menuPage,
  open,
  section,
  stay,
  tagged,
  tell,
  toLegacy,
  toNative,
  toScreen,
  unavailablePage,
  way,
  back,
} from '#lumora/builders';
import { debitCardClick, issuePlasticClick, lostClick, replaceClick } from '../tags';
import { cardText as text } from '../texts';
import { activate, flash, introduction, number, showAgreement, start } from './steps';

const row = 'v2-label-icon-group';
/**
 * Reached when the id belongs to no debit card and the credit card listing doesn't have it either.
 */
const cardList = open('lvq-pg-managecards-cards');

/**
 * Lock and unlock differ only in the page they open. A debit card in state UNKNOWN can show both
 * rows, one in ACTIVE only this one.
 */
const lock = tagged(
  flash.getSitecatalystActionForDcLockUnlockIcon,
  call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-lock') }),
);
const unlock = tagged(
  flash.getSitecatalystActionForDcLockUnlockIcon,
  call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-unlock') }),
);

/**
 * Serves two rows that never show together: replacing needs ACTIVE or LOCK, issuing plastic needs
 * BLOCK. The key comes back only where the rule enableReportLostLvq is off; otherwise the provider
 * leads on by itself and answers undefined.
 */
const replaceCard = call(flash.goToReplaceCard, {
  ReplaceCardR47: toScreen('REPLACECARD', flash.getCardStatusForR47ReplaceCard),
});

/**
 * Once shown, the page first reloads the listing if the customer had been led away, and only then
 * asks whether to introduce the card. A failed reload is swallowed, so it doesn't hold up that
 * question.
 */
export const card = menuPage({
  titleFrom: flash.header,
  tag: flash.getManageCardsCreditCardSiteCatalyst,
  entry: call(flash.getCardDetails, {
    open: enter,
    gone: cardList,
    error: open('lvq-pg-cardcontrols-unavailable'),
  }),
  onShown: tell(flash.dataRefreshFromR47, {
    then: call(introduction.isFlashDcAutoDrawer, { FlashdcAutodrawer: open('lvq-pg-cardcontrols-new') }),
  }),
  rows: [
    section({}, [block(row, { from: flash.card, set: { imageIcon: 'c-card', imageColor: 'tap' } })]),
    section({}, [
      way(text.Lbl_Activate, activate, { icon: 'c-check', when: introduction.canActivate }),
      way(
        text.Lbl_Number,
        tagged(
          number.getSitecatalystActionForShowButton,
          call(number.performMultipleInterdictionFlashdc, {
            shown: open('lvq-pg-cardcontrols-number'),
            error: open('lvq-pg-cardcontrols-no-number'),
          }),
        ),
        { icon: 'c-eye', note: text.Txt_Number, when: number.hasNumber },
      ),
      way(
        text.Lbl_Pin,
        tagged(flash.getFlashATMPinResetSiteCatalyst, toLegacy('ResetAtmPin', flash.cardWithPin)),
        { icon: 'c-key', when: flash.canChoosePin },
      ),
      way(
        text.Lbl_Settings,
        call(flash.goToSettings, {
          settings: toScreen('CARDSETTINGS', flash.getR47LinkoutParamsForFlash600),
        }),
        { icon: 'c-settings', when: flash.hasSettings },
      ),
      way(text.Lbl_Lock, lock, { icon: 'c-lock', when: flash.canLock }),
      way(text.Lbl_Unlock, unlock, { icon: 'c-unlock', when: flash.canUnlock }),
      way(
        text.Lbl_Overseas,
        tagged(
          debitCardClick(text.Lbl_Overseas),
          call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-overseas') }),
        ),
        { icon: 'c-globe', when: flash.canLockOverseas },
      ),
      way(
        text.Lbl_Tokens,
        tagged(
          flash.addToM4MSitecatalystViewMore,
          call(flash.cardOnFile, { card: open('lvq-pg-cardcontrols-tokens') }),
        ),
        { icon: 'c-shopping', when: flash.paysInShops },
      ),
      way(
        text.Lbl_Wallet,
        tagged(
          flash.getSitecatalystForApplePayCC,
          call(flash.addToWallet, { added: stay, error: open('lvq-pg-cardcontrols-not-in-wallet') }),
        ),
        { icon: 'c-mobile', when: flash.canAddToWallet },
      ),
      way(text.Lbl_Agreement, showAgreement, { icon: 'c-document', when: flash.hasAgreement }),
      way(
        text.Txt_PCLIEntry,
        call(flash.raiseLimit, { pages: open('pcli-100'), screen: toScreen('goPcli100') }),
        {
          icon: 'c-wallet',
          note: text.Txt_PCLIEntryDesc,
          when: flash.initCliWidget,
        },
      ),
      way(
        text.Txt_TCLIEntry,
        tagged(
          flash.siteCatalystTCLIEntrypointClickedInFlash,
          call(flash.cardOnFile, { card: open('lvq-pg-tclibookings-cards') }),
        ),
        { icon: 'c-clock', note: text.Txt_TCLIEntryDesc, when: flash.canRaiseForAWhile },
      ),
    ]),
    section({}, [
      way(
        text.Btn_GiveCard,
        call(flash.linkOutSupplementaryNative, {
          SupplementaryCardsHK: open('lvq-pg-addoncard-cards'),
          SupplementaryCardsSG: open('lvq-pg-addoncard-cards'),
          phone: toNative('STO', flash.cardForPhone),
        }),
        { icon: 'c-plus', when: flash.canGiveCard },
      ),
      way(
        text.Lbl_ReportLost,
        tagged(
          lostClick,
          call(flash.goToReportLostLvqStolen, {
            screen: toScreen('REPORTLOST', flash.getCardStatusForR47ReplaceCard),
          }),
        ),
        { icon: 'c-shield', when: flash.canReportLost },
      ),
      way(text.Lbl_Replace, tagged(replaceClick, replaceCard), { icon: 'c-refresh', when: flash.canReplace }),
      way(plasticText.Txt_Issue_Plastic_Title, tagged(issuePlasticClick, replaceCard), {
        icon: 'c-card',
        note: plasticText.Txt_Issue_Plastic_Desc,
        when: flash.isIssuePlasticEnable,
      }),
    ]),
  ],
});

/**
 * Trying again opens the card page without an id, which works because getCardDetails falls back on
 * the one kept in the visit.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

/**
 * Only for an agreement that can't be loaded. If the PDF arrives but can't be displayed, the
 * answer is still 'shown' and a toast carries this title.
 */
export const noAgreement = errorSheet({ title: text.Hdr_NoAgreement });
export const notInWallet = errorSheet({ title: text.Hdr_NotInWallet, message: text.Txt_NotInWallet });

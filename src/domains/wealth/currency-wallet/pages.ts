/*
 * Lays out the wallet's landing page and what belongs around it: the pages for a missing card or a
 * failed start, the benefits, and the choice of another card. The landing page is where the other
 * flows return to, and its entry lets wallet.arrive decide whether it shows at all. Rows appear or
 * vanish by conditions that the providers answer, while switches and buttons map a provider's
 * outcome to the next step. The keys of these maps have to match the outcomes exactly.
 */
import {
  back,
  block,
  button,
  call,
  close,
  enter,
  errorSheet,
  heading,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  pickerSheet,
  section,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { accounts, addCurrency, showCurrency, start, switches, wallet } from './page-steps';
import { benefitsView, gotItClick, startClick } from './page-tags';
import { landingText, marketingText, text } from './page-texts';

/**
 * These steps and the row name stand above the pages because the pages are built while the module
 * loads, and a const can't be read before its line has run.
 */
const unavailableStep = open('lvq-pg-nomara-unavailable');
const noCardStep = open('lvq-pg-nomara-no-card');
const row = 'v2-label-icon-group';

/**
 * The entry ends in one of four ways, and only 'shown' stays on this page. After that,
 * autoTopupPopup may still open the sheet for topping up. The switch for the wallet shows where
 * isNewer holds, the one for topping up only where isOnNewer does, and isOlder gets a way to the
 * settings screen instead. Turning a switch opens a page for the outcome: with several accounts,
 * for example, 'nomaramultipleaccount' leads to the choice of one. The linked accounts listed here
 * are the short list, and "See All" joins them only when there are more.
 */
export const landing = menuPage({
  title: text.Lbl_nomara_header,
  tag: wallet.getCardlistDepositesSiteCatalyst,
  entry: call(wallet.arrive, {
    shown: enter,
    joined: leave,
    none: noCardStep,
    error: unavailableStep,
  }),
  onShown: call(wallet.autoTopupPopup, {
    LUMORA_AUTOTOPUP_POPUP: open('lvq-pg-nomara-top-up'),
    noop: stay,
  }),
  rows: [
    block(row, {
      when: wallet.warns,
      set: { imageIcon: 'c-warning', imageColor: 'tap', textValue: landingText.Lbl_yournomaraErrorMsg },
    }),
    section({}, [
      block(row, { from: wallet.cardLine, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
      way(text.Btn_ChangeCard, open('lvq-pg-nomara-cards'), { when: wallet.canChangeCard }),
      block(row, {
        when: wallet.isNewer,
        from: switches.enableZorvNomara,
        set: { title: landingText.Txt_enablezorvnomara, isSwitch: true, variation: 'divider' },
        on: {
          switchToggle: call(switches.turnWallet, {
            off: open('lvq-pg-nomara-end'),
            currency: open('lvq-pg-nomara-add'),
            nomaramultipleaccount: open('lvq-pg-nomara-account'),
            nomaraenrollconfirm: open('lvq-pg-nomara-confirm'),
            inValidDebitCardForGWEnrollment: open('lvq-pg-nomara-unfit'),
          }),
        },
      }),
      block(row, {
        when: wallet.isOnNewer,
        from: switches.topUpSwitch,
        set: { title: text.Lbl_TopUp, descValue: text.Txt_TopUp, isSwitch: true, variation: 'divider' },
        on: {
          switchToggle: call(switches.turnTopUp, {
            on: open('lvq-pg-nomara-top-up'),
            off: open('lvq-pg-nomara-top-up-off'),
          }),
        },
      }),
    ]),
    way(text.Btn_Settings, toScreen('R47NwalletSettingsPage', wallet.toSettings), {
      icon: 'c-card',
      when: wallet.isOlder,
    }),
    heading(landingText.Lbl_yournomara, { when: wallet.isOnNewer }),
    section({}, [
      ways(accounts.yourNomara, showCurrency),
      way(landingText.Txt_seeAll, open('lvq-pg-nomara-currencies'), { when: accounts.hasMoreCurrencies }),
      way(text.Btn_AddCurrency, addCurrency, { icon: 'c-add', when: wallet.isOn }),
      way(text.Btn_LinkAccount, open('lvq-pg-nomara-currencies'), {
        icon: 'c-exchange',
        when: accounts.canLink,
      }),
    ]),
    section({}, [
      way(
        landingText.Txt_enableforoverseas,
        call(wallet.cardToServe, { card: open('lvq-pg-overseasuse-100') }),
        {
          icon: 'c-travel',
          when: wallet.isOnNewer,
        },
      ),
      way(landingText.Txt_moredebitcardsetting, call(wallet.cardToServe, { card: open('debit-func-list') }), {
        icon: 'c-card',
        when: wallet.isOnNewer,
      }),
      way(marketingText.Hdr_AboutForeignExchange_100, open('lvq-pg-nomara-benefits'), { icon: 'c-info' }),
    ]),
  ],
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

/**
 * Takes the step to the landing page, so the customer can try again from there.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Serves newcomers and customers alike, and the two conditions in the footer decide which button
 * shows. For a newcomer the check for enrolment leads to the start or, if it turns out that he has
 * a wallet already, to the sheet that tells him so.
 */
export const benefits = page({
  title: marketingText.Hdr_AboutForeignExchange_100,
  entry: call(wallet.learn, { shown: enter }),
  tag: benefitsView,
  blocks: [
    headline('c-wallet', text.Hdr_Benefits, text.Txt_Benefits),
    heading(marketingText.SubHdr_AboutFx_AddCurrencyAndStartTrading),
    section({}, [
      benefit('c-coins', text.Lbl_Benefit1, text.Txt_Benefit1),
      benefit('c-add', text.Lbl_Benefit2, text.Txt_Benefit2),
      benefit('c-refresh', text.Lbl_Benefit3, text.Txt_Benefit3),
    ]),
    section({}, [way(text.Lbl_Terms, tell(wallet.openTerms), { icon: 'c-document' })]),
  ],
  footer: [
    button(
      text.Btn_Start,
      tagged(
        startClick,
        call(wallet.checkForEnrollment, {
          nomarasuccesspage: start,
          nomarafailurepage: open('lvq-pg-nomara-known'),
        }),
      ),
      { when: wallet.isNewcomer },
    ),
    button(text.Btn_GotIt, tagged(gotItClick, back), { when: wallet.isCustomer }),
  ],
});

/** He came as if he had none. */
export const known = errorSheet({
  title: text.Hdr_Known,
  message: text.Txt_Known,
  done: [text.Btn_ToNomara, start],
});

/**
 * The card is changed before the sheet closes. Without a card there is nothing to pick from, and
 * the entry leads to the start.
 */
export const cards = pickerSheet({
  title: text.Btn_ChangeCard,
  entry: onlyIf(wallet.hasCard, start),
  options: wallet.cardOptions,
  onPick: tell(wallet.changeCard, { then: close() }),
});

/**
 * The benefits page calls this while the module loads, before this line is reached. That works
 * because a function declaration is hoisted, whereas an arrow function in a const would throw
 * there. The row name it uses is already set by then, since it stands above the pages.
 */
function benefit(imageIcon: string, title: string, descValue: string) {
  return block(row, { set: { imageIcon, imageColor: 'tap', title, descValue, variation: 'divider' } });
}

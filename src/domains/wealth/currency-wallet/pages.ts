import {
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  heading,
  headline,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toLink,
  toScreen,
  unavailablePage,
  way,
  ways,
  asSheet,
} from '#lumora/builders';
import { addedView, benefitsView, fundClick, gotItClick, selectView, startClick } from './page-tags';
import { addText, landingText, marketingText, notEndedText, selectText, text, topUpText } from './page-texts';

const wallet = provider('MultiCurrencyWallet');
const start = open('lvq-pg-nomara-landing');
const unavailableStep = open('lvq-pg-nomara-unavailable');
const noCardStep = open('lvq-pg-nomara-no-card');
const row = 'v2-label-icon-group';

const addCurrency = tagged(wallet.getNomaraAddSiteCatalyst, open('lvq-pg-nomara-add'));
const showCurrency = tell(wallet.chooseAccount, { then: open('lvq-pg-nomara-currency') });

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
        from: wallet.enableZorvNomara,
        set: { title: landingText.Txt_enablezorvnomara, isSwitch: true, variation: 'divider' },
        on: {
          switchToggle: call(wallet.turnWallet, {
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
        from: wallet.topUpSwitch,
        set: { title: text.Lbl_TopUp, descValue: text.Txt_TopUp, isSwitch: true, variation: 'divider' },
        on: {
          switchToggle: call(wallet.turnTopUp, {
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
      ways(wallet.yourNomara, showCurrency),
      way(landingText.Txt_seeAll, open('lvq-pg-nomara-currencies'), { when: wallet.hasMoreCurrencies }),
      way(text.Btn_AddCurrency, addCurrency, { icon: 'c-add', when: wallet.isOn }),
      way(text.Btn_LinkAccount, open('lvq-pg-nomara-currencies'), {
        icon: 'c-exchange',
        when: wallet.canLink,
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

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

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

export const unfit = errorSheet({ title: text.Hdr_Unfit, message: text.Txt_Unfit });

function benefit(imageIcon: string, title: string, descValue: string) {
  return block(row, { set: { imageIcon, imageColor: 'tap', title, descValue, variation: 'divider' } });
}

export const cards = pickerSheet({
  title: text.Btn_ChangeCard,
  entry: onlyIf(wallet.hasCard, start),
  options: wallet.cardOptions,
  onPick: tell(wallet.changeCard, { then: close() }),
});

export const account = pickerSheet({
  titleFrom: wallet.accountTitle,
  entry: onlyIf(wallet.hasChoice, start),
  intro: text.Txt_Account,
  options: wallet.accountOptions,
  onPick: call(wallet.selectedCurrencyAccount, {
    nomaramultipleaccount: replace('lvq-pg-nomara-account'),
    nomaraenrollconfirm: replace('lvq-pg-nomara-confirm'),
  }),
});

export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(wallet.canEnrol, start),
  intro: wallet.confirmText,
  details: wallet.wantedAccounts,
  blocks: [
    way(text.Lbl_Terms, tell(wallet.openTerms), { icon: 'c-document' }),
    way(text.Btn_AddCurrency, addCurrency, { icon: 'c-add', when: wallet.letsBankChoose }),
  ],
  confirm: [
    text.Btn_Enable,
    call(wallet.enrollSelectedAccount, {
      nomarasuccesspage: open('lvq-pg-nomara-enabled'),
      refused: replace('lvq-pg-nomara-not-enabled'),
      unknown: start,
    }),
  ],
});

export const enabled = resultPage({
  title: text.Hdr_Enabled,
  entry: onlyIf(wallet.isEnrolled, start),
  message: wallet.enabledText,
  details: wallet.enrolledAccounts,
  blocks: [note(wallet.leftOutText)],
  done: [text.Btn_Done, start],
});

export const notEnabled = errorSheet({
  title: text.Hdr_NotEnabled,
  message: text.Txt_NotEnabled,
  also: [text.Btn_Retry, replace('lvq-pg-nomara-confirm')],
});

const notChanged = { refused: replace('lvq-pg-nomara-top-up-failed'), unknown: start };

export const topUp = confirmSheet({
  title: landingText.Txt_label,
  entry: onlyIf(wallet.isOn, start),
  intro: topUpText.Hdr_ForexGWAutoTopUp_Enable,
  blocks: [way(text.Lbl_TopUpTerms, tell(wallet.openAutoTopUpTNC), { icon: 'c-document' })],
  confirm: [
    text.Btn_TurnOn,
    call(wallet.enrollGWAutoTopup, { gwConfirmationPage: open('lvq-pg-nomara-top-up-on'), ...notChanged }),
  ],
  cancel: [topUpText.Btn_ForexGWAutoTopUp_Enable_Cancel, close()],
});

export const topUpOn = resultPage({
  title: topUpText.Hdr_ForexGWAutoTopUp_Confirm,
  entry: onlyIf(wallet.isToppedUp, start),
  message: text.Txt_TopUp,
  done: [text.Btn_Done, start],
  // The next change begins on the first page.
  also: [text.Btn_AddCurrency, tagged(wallet.getNomaraAddSiteCatalyst, toLink('QXPEFXADDCURRENCY'))],
});

export const topUpOff = confirmSheet({
  title: text.Hdr_TopUpOff,
  entry: onlyIf(wallet.isOn, start),
  intro: landingText.Txt_desc,
  confirm: [text.Btn_TurnOff, call(wallet.endAutoTopup, { done: start, ...notChanged })],
});

export const topUpFailed = errorSheet({ title: text.Hdr_TopUpFailed });

export const end = confirmSheet({
  title: text.Hdr_End,
  entry: onlyIf(wallet.isOn, start),
  intro: text.Txt_End,
  confirm: [
    text.Btn_TurnOff,
    call(wallet.turnOffMultiDCNomara, {
      nomaraDisEnrollSuccess: open('lvq-pg-nomara-ended'),
      qxpLandingDisEnrollSuccess: open('lvq-pg-nomara-ended'),
      nomaraDisEnrollfailureR: replace('lvq-pg-nomara-busy'),
      nomaraDisEnrollfailureNR: replace('lvq-pg-nomara-not-ended'),
      nomaraDisEnrollfailure: replace('lvq-pg-nomara-not-ended-at-all'),
      unknown: start,
    }),
  ],
});

export const ended = resultPage({
  title: text.Hdr_Ended,
  entry: onlyIf(wallet.isEnded, start),
  message: text.Txt_Ended,
  done: [text.Btn_Done, start],
});

export const busy = errorSheet({
  title: text.Hdr_NotEnded,
  message: text.Txt_NotEndedForNow,
  also: [text.Btn_Retry, replace('lvq-pg-nomara-end')],
});

export const notEnded = errorSheet({
  title: text.Hdr_NotEnded,
  message: text.Txt_NotEnded,
  done: [notEndedText.Link_GWEnrollFail_Close, close()],
});

export const notEndedAtAll = errorSheet({ title: text.Hdr_NotEnded, message: text.Txt_NotEndedAtAll });

export const currencies = menuPage({
  title: selectText.Txt_GWAccountDetails_Title,
  entry: onlyIf(wallet.isOn, start),
  onShown: tell(wallet.renew),
  intro: wallet.getCurrencyManagerHeaderContent,
  rows: [
    section({}, [ways(wallet.currencyAccounts, showCurrency)]),
    section({}, [
      ways(wallet.otherAccounts, tell(wallet.chooseAccount, { then: open('lvq-pg-nomara-link') })),
    ]),
  ],
  footer: [text.Btn_AddCurrency, addCurrency],
});

export const currency = asSheet(
  menuPage({
    titleFrom: wallet.accountName,
    entry: onlyIf(wallet.hasAccount, start),
    rows: [
      details(wallet.accountDetails),
      way(
        text.Btn_Details,
        tagged(
          wallet.getNomaraDetailSiteCatalyst,
          call(wallet.accountToShow, { account: open('lvq-pg-deposit-account') }),
        ),
        { icon: 'c-statement' },
      ),
      way(
        text.Btn_Buy,
        tagged(
          wallet.getNomaraBuySellCurrencyConversionSiteCatalyst,
          call(wallet.accountToFill, { pair: open('lvq-pg-ForexBuySell-100') }),
        ),
        { icon: 'c-exchange', when: wallet.isForeign },
      ),
      way(
        text.Btn_FutureOrder,
        tagged(
          wallet.getNomaraFutureOrderSiteCatalyst,
          call(wallet.accountToFill, { pair: open('lvq-pg-ForexFutureOrder-100') }),
        ),
        { icon: 'c-clock', when: wallet.isForeign },
      ),
      way(
        text.Btn_PriceAlert,
        tagged(
          wallet.getNomaraPriceAlertSiteCatalyst,
          call(wallet.accountToFill, { pair: open('lvq-pg-ForexAddPriceAlert-100') }),
        ),
        { icon: 'c-notification', when: wallet.isForeign },
      ),
      way(
        text.Btn_AlertsAndOrders,
        tagged(wallet.getNomaraAlertOrderSiteCatalyst, open('lvq-pg-forex-alertsorders')),
        { icon: 'c-history', when: wallet.isForeign },
      ),
    ],
  }),
);

export const link = confirmSheet({
  title: text.Hdr_Link,
  entry: onlyIf(wallet.hasAccount, start),
  intro: wallet.linkText,
  details: wallet.accountDetails,
  confirm: [
    addText.btn_enrollaccount,
    call(wallet.enrollSelectedLinkedAccountsForCcy, {
      linked: start,
      refused: replace('lvq-pg-nomara-not-linked'),
      unknown: start,
    }),
  ],
  cancel: [addText.btn_enrolllater, close()],
});

export const notLinked = errorSheet({ title: text.Hdr_NotLinked, message: text.Txt_NotEnabled });

export const add = menuPage({
  title: text.Hdr_SelectCurrency,
  tag: selectView,
  entry: call(wallet.qxpAddCurrencyDeeplink, {
    shown: enter,
    begin: start,
  }),
  intro: wallet.getGwFxSelectCurrencyDetails,
  rows: [
    section({}, [
      ways(
        wallet.getCurrencyWithEFXrates,
        tagged(
          wallet.getGwAddCurrencyClickSiteCatalyst,
          tell(wallet.chooseCurrency, { then: open('lvq-pg-nomara-rate') }),
        ),
      ),
    ]),
    emptyList(text.Txt_AllCurrencies, { when: wallet.hasNoFurther }),
    way(text.Btn_Help, open('lvq-pg-nomara-help'), { icon: 'c-info' }),
  ],
});

export const help = sheet({
  title: addText.Hdr_gwAddCurrency_102,
  blocks: [paragraph(text.Txt_Help1), paragraph(text.Txt_Help2)],
});

export const rate = reviewPage({
  title: text.Hdr_Rate,
  entry: onlyIf(wallet.hasCurrency, start),
  onShown: call(wallet.comeBack, { missing: stay, held: start }),
  details: wallet.currencyDetails,
  note: wallet.newAccountText,
  confirm: [
    addText.btn_TRScreenAddCurrency,
    call(wallet.enrollSelectedCurrency, {
      added: open('lvq-pg-nomara-added'),
      refused: open('lvq-pg-nomara-not-added'),
      unknown: start,
    }),
  ],
  cancel: [
    addText.btn_TRScreenSetFutureOrder,
    call(wallet.currencyToBuy, { pair: open('lvq-pg-ForexFutureOrder-100') }),
  ],
});

export const added = resultPage({
  title: text.Hdr_CurrencyAdded,
  tag: addedView,
  entry: onlyIf(wallet.isAdded, start),
  message: wallet.addedText,
  details: wallet.currencyDetails,
  done: [text.Btn_Done, start],
  also: [
    text.Btn_Fund,
    tagged(fundClick, call(wallet.currencyToBuy, { pair: open('lvq-pg-ForexBuySell-100') })),
  ],
});

/** He may have accounts in other currencies from which the card doesn't pay yet. */
export const notAdded = errorSheet({
  title: text.Hdr_NotAdded,
  message: text.Txt_NotAdded,
  also: [text.Btn_LinkAccount, open('lvq-pg-nomara-currencies'), { when: wallet.canLink }],
});

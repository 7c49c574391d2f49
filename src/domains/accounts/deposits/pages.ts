/*
 * Lays out the page of a single deposit account, and the one for a customer who has none to show.
 * On entry the provider picks the account, and the word it answers with decides whether the page
 * shows or another opens. After that the blocks and the conditions on the rows read from the same
 * provider, which keeps the id of the chosen account between them.
 */
import {
  block,
  call,
  details,
  enter,
  open,
  page,
  pageView,
  provider,
  section,
  stay,
  tell,
  toLegacy,
  unavailablePage,
  way,
  withCountryCode,
} from '#lumora/builders';
import { depositText } from './texts';

const deposit = provider('Deposite');
const row = 'v2-label-icon-group';

/**
 * The four outcomes are the words that setSelectedCardId returns. A link that names account A,
 * where A is not among the deposits, gives "elsewhere" and leads to the dashboard; with no name
 * and no account to settle on it gives "none". The two ways to the transactions share one target,
 * and their conditions exclude each other by isSummary. The card button's payload carries the
 * service, which serveCard returns to choose between activate and changePin.
 */
export const account = page({
  titleFrom: deposit.accountName,
  title: depositText.Hdr_Account,
  tag: pageView(withCountryCode('MobileApp|Lumora|Deposit Account')),
  entry: call(deposit.setSelectedCardId, {
    shown: enter,
    none: stay,
    elsewhere: open('dashboardpage'),
    noAccount: open('lvq-pg-deposit-no-account'),
  }),
  blocks: [
    section({}, [
      block(row, {
        from: deposit.balance,
        set: {
          layoutVariation: 'centre',
          valueVariation: 'primary-strong',
          imageVariation: 'large',
          imageColor: 'tap',
        },
      }),
      details(deposit.facts),
      block('v2-button', {
        from: deposit.getDepositeDisplayedCardActionButton,
        set: { buttonVariation: 'secondary-block' },
        on: {
          buttonClicked: call(deposit.serveCard, {
            activate: tell(deposit.activateCard),
            changePin: toLegacy('ResetAtmPin', deposit.cardToServe),
          }),
        },
      }),
    ]),
    section({ header: block(row, { set: { title: depositText.Hdr_Transactions } }) }, [
      block(row, {
        from: deposit.latestTransactions,
        set: { variation: 'divider', titleVariation: 'normal' },
      }),
      way(depositText.Btn_deposit_view_txn, toLegacy('ADA', deposit.transactionViewLinkout), {
        when: deposit.hasAllTransactions,
      }),
      way(depositText.Txt_checkingAccount_transactions, toLegacy('ADA', deposit.transactionViewLinkout), {
        when: deposit.hasGroupTransactions,
      }),
    ]),
    section({}, [
      way(depositText.Btn_TimeDeposit, toLegacy('OTD'), {
        icon: 'c-savings',
        when: deposit.isTimeDeposit,
      }),
      way(
        depositText.Btn_Reactivate,
        call(deposit.takeAlong, { chosen: open('lvq-pg-reactivation-accounts') }),
        { icon: 'c-refresh', when: deposit.canReactivate },
      ),
      way(
        depositText.Btn_Statements,
        call(deposit.takeAlong, { chosen: open('lvq-pg-estatement-current') }),
        {
          icon: 'c-statement',
        },
      ),
      way(depositText.Btn_Cheque, tell(deposit.depositCheque), {
        icon: 'c-camera',
        when: deposit.canDepositCheque,
      }),
      way(depositText.Btn_Wallet, tell(deposit.openWallet), {
        icon: 'c-phone',
        when: deposit.hasCardForWallet,
      }),
      way(depositText.Btn_LockMoney, call(deposit.takeAlong, { chosen: open('lvq-pg-moneylock-intro') }), {
        icon: 'c-lock',
        when: deposit.canLockMoney,
      }),
      way(
        depositText.Btn_CloseAccount,
        call(deposit.takeAlong, { chosen: open('lvq-pg-accountclosure-accounts') }),
        { icon: 'c-close', when: deposit.canClose },
      ),
    ]),
  ],
});

/**
 * Asks nothing of the provider, so it can show without a chosen account.
 */
export const noAccount = unavailablePage({
  title: depositText.Hdr_NoAccount,
  message: depositText.Txt_NoAccount,
});

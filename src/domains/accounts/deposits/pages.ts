import {
  block,
  button,
  call,
  details,
  enter,
  errorSheet,
  into,
  open,
  page,
  pageView,
  paragraph,
  provider,
  section,
  stay,
  tell,
  toLegacy,
  way,
  withCountryCode,
} from '#lumora/builders';
import { depositText, statementText } from './texts';

const deposit = provider('Deposite');
const estatement = provider('Estatement');
const row = 'v2-label-icon-group';

export const account = page({
  titleFrom: deposit.accountName,
  title: depositText.Hdr_Account,
  tag: pageView(withCountryCode('MobileApp|Lumora|Deposit Account')),
  entry: call(deposit.setSelectedCardId, { shown: enter, none: open('dashboardpage') }),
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
      way(depositText.Btn_deposit_view_txn, toLegacy('ADA', deposit.getAccountInfoForNative)),
    ]),
    section({}, [
      way(
        depositText.Btn_Statements,
        call(deposit.openStatements, { chosen: open('lvq-pg-estatement-list') }),
        {
          icon: 'c-statement',
        },
      ),
      way(depositText.Btn_Wallet, tell(deposit.openWallet), {
        icon: 'c-phone',
        when: deposit.hasCardForWallet,
      }),
      way(depositText.Btn_LockMoney, open('lvq-pg-moneylock-intro'), {
        icon: 'c-lock',
        when: deposit.canLockMoney,
      }),
    ]),
  ],
});

export const statements = page({
  title: statementText.Hdr_Statements,
  tag: pageView(withCountryCode('MobileApp|Lumora|Accessing eStatements|eStatements'), {
    flow_name: 'View eStatements',
  }),
  entry: call(estatement.getStatementDates, { shown: enter, none: open('dashboardpage') }),
  blocks: [
    block(row, { from: estatement.account, set: { titleTagVariation: 'small-neutral' } }),
    paragraph(statementText.Txt_Choose),
    block('v2-option-picker', {
      from: into('options', estatement.months),
      set: { noResult: statementText.Txt_NoStatements },
      on: { itemClicked: tell(estatement.choose) },
    }),
    block(row, {
      from: estatement.disclaimer,
      set: { title: statementText.Txt_Disclaimer, titleVariation: 'small-normal' },
      on: { checkboxChanged: tell(estatement.agree) },
    }),
    way(statementText.Btn_Paper, open('lvq-pg-estatement-paper'), { icon: 'c-email' }),
  ],
  footer: [
    button(
      statementText.Btn_Open,
      call(estatement.downloadPdf, { shown: stay, refused: open('lvq-pg-estatement-failed') }),
      { enabled: estatement.canOpen },
    ),
  ],
});

export const statementFailed = errorSheet({
  title: statementText.Hdr_Failed,
  message: statementText.Txt_Failed,
});

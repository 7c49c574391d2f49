/*
 * Lets a customer pick a further account, begin or resume an application for it, and send it.
 * Begin and resume are both behind protect and both end in open, which notes the application in
 * the visit's set; submit accepts only a draft found in that set. Booking opens the account and
 * pays a one-time reward, either at once or through a callback handed to refer. The rest supplies
 * the texts and the PDF papers, both largely derived from accountProducts.
 */
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import {
  accountProducts,
  accountTypeOf,
  checkEligible,
  rewardFor,
} from '#stand-ins/bank/books/account-products';
import { decimalText } from '#stand-ins/bank/books/amounts';
import {
  type Application,
  applicationsOf,
  applicationWith,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import type { Customer } from '#stand-ins/bank/books/customers';
import { isWealthDue, wealthOf } from '#stand-ins/bank/books/wealth';
import type { Market } from '#stand-ins/bank/markets';
import { pdfOf } from '#stand-ins/bank/pdf';
import { accountView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Those that the customer has opened in this visit, with a proof each. */
const opened = remember(() => new Set<string>());

/**
 * Applications of other kinds share the same list, so both kind and status are tested.
 */
const draftsOf = (customer: Customer) =>
  applicationsOf(customer).filter(({ kind, status }) => kind === 'deposit' && status === 'DRAFT');

/** For the first account that he opens here. */
function rewardView(customer: Customer, market: Market) {
  // One booked deposit application is enough to end the reward. Drafts do not count, so a customer
  // with several of them still sees it until the first is booked.
  if (applicationsOf(customer).some(({ kind, status }) => kind === 'deposit' && status === 'BOOKED'))
    return undefined;
  const { currency: currencyCode } = market;
  return { amount: decimalText(rewardFor(customer, market), currencyCode), currencyCode };
}

/**
 * Both protected ways in, begin and resume, pass through here. Adding the id to the visit's set is
 * what lets submit go ahead later; a draft from an earlier visit has to be resumed first.
 */
function open({ session, customer }: Call, { id, productCode }: Application): object {
  opened(session.visit).add(id);
  // The sources are one comma-separated string, and the first is the primary one: "SPOUSE,OTHER"
  // sets the flag, "OTHER,SPOUSE" does not. Without a declaration the empty default splits into
  // one empty entry, and the flag is false.
  const { sourceOfWealth = '' } = wealthOf(customer).declaration?.SowFields ?? {};
  return {
    applicationId: id,
    productCode,
    sourceOfWealthFlag: isWealthDue(customer),
    primarySourceOfWealthFlag: sourceOfWealth.split(',')[0] === 'SPOUSE',
  };
}

function begin(call: ServiceCall): object {
  const { customer, body } = call;
  checkEligible(customer);
  const product = accountProducts.find(({ code }) => code === body['pcode']);
  // The segment sent along must be the customer's own account type, so a page loaded for another
  // type cannot begin an application here.
  if (!product || body['segCode'] !== accountTypeOf(customer))
    throw new Refusal('NO_SUCH_PRODUCT', 'This account can’t be opened.');
  const { cpid: campaignId, wvid: waveId } = body;
  // An open draft for the same product is taken up again, so beginning twice does not leave two
  // drafts. A draft for a different product stays untouched beside the new one.
  const known = draftsOf(customer).find(({ productCode }) => productCode === product.code);
  const application =
    known ??
    beginApplication(customer, { kind: 'deposit', productName: product.name, productCode: product.code });
  // The body is untyped, hence the checks. The campaign needs a non-empty id, while the wave may
  // be an empty string. If they don't pass, a campaign that a resumed draft already carries is
  // kept.
  if (typeof campaignId === 'string' && typeof waveId === 'string' && campaignId)
    application.campaign = { campaignId, waveId };
  return open(call, application);
}

/**
 * Every refusal below stands before the first change, so a refused application remains a draft and
 * can be sent again once the cause is settled.
 */
function submit({ session, customer, market, body }: ServiceCall): object {
  const application = applicationWith(customer, body['applicationId']);
  // Guards against sending twice: after booking, the status is BOOKED and a repeated call ends
  // here instead of opening a second account.
  if (application.status !== 'DRAFT')
    throw new Refusal('NOT_OPEN', 'This application has been sent already. Please look at your accounts.');
  // This service is not wrapped in protect itself. It relies on the set filled by open, because
  // the id alone can also be had from the products list, which asks for no proof.
  if (!opened(session.visit).has(application.id))
    throw new Refusal('STEP_UP_REQUIRED', 'Please prove that it is you first.', { status: 403 });
  // The page learns of this through sourceOfWealthFlag when the application is opened; here the
  // rule is enforced.
  if (isWealthDue(customer))
    throw new Refusal('NO_DECLARATION', 'Please tell us first where your money comes from.');
  const { cannabisFlag, usTaxFlag } = body;
  // An explicit yes or no is required, so a missing answer is not taken for a no. The answer later
  // decides whether booking happens now or is referred.
  if (cannabisFlag !== 'Y' && cannabisFlag !== 'N')
    throw new Refusal('INCOMPLETE', 'Please answer all questions.');
  // Applies to this one account type. Anything but a plain N is refused, a missing flag included;
  // for the other types the flag is not looked at.
  if (accountTypeOf(customer) === 'ZorvKRQ' && usTaxFlag !== 'N')
    throw new Refusal('US_TAX', 'Who pays taxes in the United States opens accounts at a branch.');
  const product = accountProducts.find(({ code }) => code === application.productCode);
  if (!product) throw new Refusal('NOT_OFFERED', 'We do not offer this account any more.');
  // Kept as a function because it runs either right away or when refer's side calls it. It reads
  // the reward at the time it runs, so of two referred applications only the first to be booked
  // still finds one.
  const book = () => {
    const { books } = customer;
    const { kind, name } = product;
    // Must come before the status is set to BOOKED below. Otherwise rewardView would find this
    // very application among the booked ones and return undefined, and no reward would ever be
    // paid.
    const cashReward = rewardView(customer, market);
    const account = books.openAccount({ kind, name, currency: market.currency });
    if (cashReward)
      books.post({
        from: 'Quenlo',
        to: account,
        amount: cashReward.amount,
        description: 'Cash for your new account',
      });
    // Changes the application in place, so the customer's list shows it as booked at once. That
    // takes it out of the drafts and ends the reward for later accounts.
    Object.assign(application, { status: 'BOOKED', account });
    return { account: accountView(account), cashReward };
  };
  if (cannabisFlag === 'Y') {
    // The function is passed, not called: no account exists yet when this answer goes out, and so
    // it carries neither account nor reward.
    refer(customer, application, book);
    return { applicationStatus: 'PENDING' };
  }
  const booked = book();
  return { applicationStatus: 'BOOKED', ...booked };
}

const papers = '/public/accounts';

/** Of each product what it brings and on what terms, and of each relationship what a new account earns. */
const documents = Object.fromEntries([
  ...accountProducts.flatMap(({ code, name, about, rate }) => {
    // Paths leave out the first dollar sign of a code and are in lower case, so a code "$AB" gives
    // /public/accounts/ab-terms.pdf. Each path maps to a function, and the PDF is made when that
    // is called.
    const paper = `${papers}/${code.replace('$', '').toLowerCase()}`;
    return [
      [`${paper}-interest.pdf`, () => pdfOf(`Interest: ${name}`, [`${rate}% a year`, 'Paid each month.'])],
      [
        `${paper}-terms.pdf`,
        () => pdfOf(`Terms: ${name}`, [about, 'You can close the account at any time.']),
      ],
    ] as const;
  }),
  ...['', '-solvane', '-velgrave', '-pellander', '-zorvkrq'].flatMap(
    (type) =>
      [
        [
          `${papers}/rewards${type}.pdf`,
          () =>
            pdfOf('Cash for a new account', [
              'We pay it into your next account as soon as that is open.',
              'Each customer gets it once.',
            ]),
        ],
        [
          `${papers}/programme${type}.pdf`,
          () =>
            pdfOf('Terms of your banking relationship', [
              'It holds for all accounts that you have with us.',
              'We tell you two months before a fee changes.',
            ]),
        ],
      ] as const,
  ),
  [
    `${papers}/interest.pdf`,
    () =>
      pdfOf(
        'Interest',
        accountProducts.map(({ name, rate }) => `${name}: ${rate}% a year`),
      ),
  ] as const,
]);

/** What comes with the next account. Nothing shows of it to who has had it. */
const offersOf = (desc: string) => ({
  title: '{reward} for you',
  titleTag: 'With your next account',
  desc,
  cashrewardsBtnText: 'Cash for a new account',
  tncText: 'Terms of your relationship',
});

/** Of an application that waits for the customer. */
const pendingNames = Object.fromEntries(
  ['Solvane', 'Velgrave', 'Pellander', 'ZorvKRQ'].flatMap((type) =>
    accountProducts.map(({ code, name }) => [`${type}_${code}`, name]),
  ),
);

/**
 * Texts by product code come from accountProducts, so a new product brings its own; in
 * ProductPending the key is type and code, such as Solvane_AB for a code AB. The offers, by
 * contrast, are written out for each type, and a new type needs an entry here as well as in the
 * lists above. {reward} is plain text in these strings, not a template.
 */
const texts = {
  qjvaccountopening: {
    QjvAccountOpening: {
      ProductPending: pendingNames,
      Txt_LookedAt: 'This takes up to three working days. We write to you as soon as the account is open.',
      addtproductSelection: Object.fromEntries(
        accountProducts.map(({ code, name: headerTitle }) => [code, { headerTitle }]),
      ),
      productSelection: {
        Solvane: {
          advantageImage: 'accounts/solvane.svg',
          offers: offersOf('Open a further account, and we pay {reward} into it right away.'),
        },
        Velgrave: {
          advantageImage: 'accounts/velgrave.svg',
          offers: offersOf('As a Velgrave customer you get more: we pay {reward} into your new account.'),
        },
        Pellander: {
          advantageImage: 'accounts/pellander.svg',
          offers: offersOf('Your relationship manager has set {reward} aside for your new account.'),
        },
        ZorvKRQ: {
          advantageImage: 'accounts/zorvkrq.svg',
          offers: offersOf('Brimlow pays {reward} into your new account right away.'),
        },
      },
    },
  },
  krqaccountopening: {
    KRQAccountOpening: {
      OfferPage: {
        thingsTitle: 'Good to know',
        thingsDesc: 'With Brimlow, what you save and what you invest stand side by side.',
        terms: [
          'You can move money between your accounts at any time, at no cost.',
          'What is in your deposit accounts is protected by the deposit guarantee.',
        ],
      },
    },
  },
};

/** Customers open a further account. */
export const furtherAccount: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Open a further account',
      key: 'LUMORA_FURTHERACCOUNT',
      shows: 'Open a further account',
    },
  ],
  rules: {
    texts,
    featureRules: {
      isAaoSowEnabled: true,
      isStandAloneSOWEnabled: true,
      acqAccountOpeningDynamicTnc: true,
      xsellUstaxDeclarationEnabled: true,
    },
  },
  markets: { HK: { featureRules: { isStandAloneSOWEnabled: false } } },
  documents,
  services: {
    'qjvaccountopening/products': ({ customer, market }) => {
      // Stands first, so that whoever is not eligible sees neither products nor a reward. Begin
      // makes the same check again.
      checkEligible(customer);
      const { currency: currencyCode } = market;
      // Only the first draft is offered for resuming. With none, the spread below adds nothing,
      // and pendingApplication is missing from the answer altogether.
      const [draft] = draftsOf(customer);
      return {
        accountType: accountTypeOf(customer),
        cashReward: rewardView(customer, market),
        products: accountProducts.map(({ code, name, about, rate }) => ({
          productCode: code,
          productName: name,
          description: about,
          interestRate: rate,
          currencyCode,
        })),
        ...(draft && {
          pendingApplication: {
            applicationId: draft.id,
            segmentCode: accountTypeOf(customer),
            productCode: draft.productCode,
          },
        }),
      };
    },
    'qjvaccountopening/begin': protect('authentication/ValidateOffer', begin),
    'qjvaccountopening/resume': protect('authentication/ValidateOffer', (call) =>
      open(call, applicationWith(call.customer, call.body['applicationId'], 'DRAFT')),
    ),
    'qjvaccountopening/finalAccountOpeningSubmit': submit,
  },
};

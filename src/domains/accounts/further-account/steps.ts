import { call, open, provider, stay } from '#lumora/builders';

export const aao = provider('Qjvaccountopening');
export const application = provider('FurtherAccountApplication');

export const start = open('lvq-pg-aao-products');
export const failure = open('lvq-pg-aao-refused');

export const submit = call(application.finalAccountOpeningSubmit, {
  opened: open('lvq-pg-aao-opened'),
  lookedAt: open('lvq-pg-aao-looked-at'),
  sent: open('lvq-pg-aao-sent'),
  refused: failure,
  unknown: start,
});

/** How it goes on once the bank has an application. */
export const begun = {
  wealth: call(application.sowPageNavigation, {
    answered: submit,
    sowNavigate: open('lvq-pg-aao-sow'),
    cannabis: open('lvq-pg-aao-cannabis'),
    refused: failure,
    left: stay,
  }),
  cannabis: open('lvq-pg-aao-cannabis'),
  refused: failure,
  unknown: start,
};

/**
 * The elements, the tap and the filters that container screens are built from: `imports: [controls]`. The compiler
 * brings each of them into a screen by the address that stands here, so none is relative.
 */
import { ActionClick } from '#core/controls/action-click';
import { BackButton } from '#core/controls/back-button';
import { BottomSheet } from '#core/controls/bottom-sheet';
import { Button } from '#core/controls/button';
import { ButtonToggle } from '#core/controls/button-toggle';
import { CallUs } from '#core/controls/call-us';
import { CardSection } from '#core/controls/card-section';
import { CheckBox } from '#core/controls/check-box';
import { ChoiceRow } from '#core/controls/choice-row';
import { CircleButton } from '#core/controls/circle-button';
import { CommonContainer } from '#core/controls/common-container';
import { CustomSelect } from '#core/controls/custom-select';
import { DateField } from '#core/controls/date-field';
import { ExpiryDate } from '#core/controls/expiry-date';
import { AccountNameFetcher, CardNoFormatter, CommonSuperscript, Formatter } from '#core/controls/filters';
import { LabelValue } from '#core/controls/label-value';
import { LineIcon } from '#core/controls/line-icon';
import { ListField } from '#core/controls/list-field';
import { ListRow } from '#core/controls/list-row';
import { ListSearchSelector } from '#core/controls/list-search-selector';
import { LoadingState } from '#core/controls/loading';
import { SafeMarkup, ShowMarkup } from '#core/controls/markup';
import { NoticeBox } from '#core/controls/notice-box';
import { OtpAutofill } from '#core/controls/otp-autofill';
import { Page } from '#core/controls/page';
import { PageHeader } from '#core/controls/page-header';
import { PaymentScheduleWidget } from '#core/controls/payment-schedule-widget';
import { PeekWindow } from '#core/controls/peek-window';
import { Pin } from '#core/controls/pin';
import { QuestionSheet } from '#core/controls/question-sheet';
import { RadioButton } from '#core/controls/radio-button';
import { ResultMessage } from '#core/controls/result-message';
import { Switch } from '#core/controls/switch';
import { TaskProgress } from '#core/controls/task-progress';
import { TextBox } from '#core/controls/text-box';
import { TextDesc } from '#core/controls/text-desc';
import { TickMark } from '#core/controls/tick-mark';
import { TransactionDetailsList } from '#core/controls/transaction-details-list';

/**
 * Angular flattens an array given in `imports`, so one entry brings a screen all of these, and `as
 * const` keeps the exact classes for the compiler to read. A new control needs both its import
 * above and its line here, which are sorted by class name. Imports don't pass from a component to
 * the screens that use it: `CustomSelect` and `DateField` bring `FieldError` for their own
 * templates, but a screen that writes `field-error` or `key-pad` itself has to import that class
 * directly. Controls import each other by file, as `ListField` does with `BottomSheet`; taking
 * this list instead would close an import cycle.
 */
export const controls = [
  AccountNameFetcher,
  ActionClick,
  BackButton,
  BottomSheet,
  Button,
  ButtonToggle,
  CallUs,
  CardNoFormatter,
  CardSection,
  CheckBox,
  ChoiceRow,
  CircleButton,
  CommonContainer,
  CommonSuperscript,
  CustomSelect,
  DateField,
  ExpiryDate,
  Formatter,
  LabelValue,
  LineIcon,
  ListField,
  ListRow,
  ListSearchSelector,
  LoadingState,
  NoticeBox,
  OtpAutofill,
  Page,
  PageHeader,
  PaymentScheduleWidget,
  PeekWindow,
  Pin,
  QuestionSheet,
  RadioButton,
  ResultMessage,
  SafeMarkup,
  ShowMarkup,
  Switch,
  TaskProgress,
  TextBox,
  TextDesc,
  TickMark,
  TransactionDetailsList,
] as const;

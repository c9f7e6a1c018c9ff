import type { ScreenSize } from '~/platform/interfaces';
import type { ListItem } from '../model/lists';

export type RawData = Readonly<Record<string, unknown>>;

/** Part of the event's context, such as an experiment with its treatment. */
export type ContextEntry = {
  contextNamespace: string;
  contextName: string;
  contextValue: string;
  isClientContext: boolean;
};

/** All data that an event can have. Undefined fields are not sent. */
export type MetricData = {
  eventVersion?: number;
  directedId?: string;
  isOnline?: boolean;
  sessionId?: string | undefined;
  sessionStartTime?: number | undefined;
  batchId?: string;
  isSquashed?: boolean;
  numberOfActions?: number;

  listId?: string;
  listName?: string;
  listType?: string;
  isDefaultList?: boolean;
  listViewType?: string;
  isHousehold?: boolean;
  numLists?: number;
  numListItems?: number;
  numIncompleteListItems?: number;
  numCategoryOverrides?: number;
  numTotalListItems?: number;
  numTotalIncompleteListItems?: number;
  numTotalCategoryOverrides?: number;
  numCompletedListItems?: number;
  completedItemsAction?: string;

  item?: ListItem;
  itemCategory?: string | undefined;
  itemOriginalCategory?: string | undefined;
  isOutboundChange?: boolean;
  index?: number | undefined;
  isNewData?: boolean | undefined;

  uri?: string;
  clickEventType?: string | undefined;
  eventType?: string | undefined;
  pageName?: string | undefined;
  tooltipId?: string | undefined;
  ingressType?: string | undefined;
  shareListMethod?: string | undefined;
  userFeedbackType?: string | undefined;
  view?: string;
  viewIngress?: string;
  timeInView?: number;
  bazroHeaderHeight?: number;
  screenSize?: ScreenSize;

  actorId?: string | undefined;
  actorIdType?: string;
  actorRole?: string | undefined;
  ownerCustomerId?: string | undefined;
  updatedDirectedId?: string | undefined;
  resetReason?: string | undefined;

  placeId?: string;
  providerPlaceId?: string;
  providerPlaceType?: string;
  useCase?: string;
  numberOfPlaces?: number | undefined;
  numberOfSubscribedPlaces?: number | undefined;
  isGeofenceFeatureEnabled?: boolean;
  geofenceFeedbackType?: string;
  isLocationEnabled?: boolean | undefined;
  isNotificationPermissionEnabled?: boolean;

  modelType?: string | undefined;
  modelVersion?: string | undefined;
  keywordIndex?: number | undefined;
  trivexTreatment?: string | undefined;
  contextList?: readonly ContextEntry[] | undefined;

  /** Free fields of the caller. In the payload they replace most fields of the same name. */
  eventInfo?: RawData;
};

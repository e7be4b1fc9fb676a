// Made by scripts/recordShapes.cjs from the types beside it.
export const shapes = `
SignupAnswerRecord: 2 data; t message
2: t user_email
ErrorRecord: t! code; t/t{}! message; z/3 data
3: n status; t details; 4[] errors
4: n id; t! message
SignupFieldRecord: t id code type name description display; tp label; tz value; t[] member_type
SignupOptionRecord: s id; t key value; t! name
6: 7[]! year
7: t! name
AccountTabRecord: t! slug; tp! name; 9[] children
9: t! slug; tp! name
FormFieldRecord: t name description type; tp label placeholder headline; FormOptionRecord[]/tp{} options; 10[] subfields
FormOptionRecord: s! value; t! label; t description
10: t! name value; tp! label
FormAnswerRecord: FormFieldRecord[] data; t notices; t/t{} error
DeviceRecord: t! uuid; t secret_key device_token
DetailsRecord: FilterTabRecord{} tabs nav; tp{} order_options privacy
FilterTabRecord: tp! title; s count; t slug
58: 59! previous
59: DocumentRecord[] bp_documents; n! id; t! type; n primary_item_id; t activity_status; s comment_count
60: s favorite_count; nz reacted_id; tp reacted_names; 32[] reacted_counts
ActivityActionRecord: t! feedback; ActivityRecord activity
ActivityCommentsRecord: ActivityRecord[]! comments; s level_comment_count
MentionRecord: t! display_id; tp! name; t image
UserReactionRecord: n! id reaction_id; 61! _embedded
61: MemberRecord[]! user
LinkPreviewRecord: t title description; t[] images
PollVoteRecord: n! id; 62 _embedded
62: MemberRecord[]! user
63: 
64: PollOptionRecord! previous
ArchiveRecord: s! year
69: CommentRecord! previous
BookmarkRecord: n! id; n item_id; t type
70: BookmarkRecord! previous
71: BookmarkRecord! previous
72: BookmarkRecord! previous
SiteRecord: s! blog_id; t! siteurl; tp! blogname; t home_screen_logo_v1 app_splash
DirectoryItemRecord: n! id; t link thumbnail; 149 avatar; s comments; BookmarkState app_bookmark
149: t! name full
150: t! slug; tp! name
151: t! auth
GifListRecord: 152[]! data; 155! pagination
152: t! id title; 153! images
153: 154! fixed_height fixed_height_small fixed_height_still fixed_height_small_still
154: t! url; t mp4
155: n! offset count total_count
VimeoRecord: 157/156[] download; 158 pictures
156: n width; t! link
157: t link
158: t base_link
SurveyRecord: tp! title; t description; 159 button; SurveyFieldRecord[]! fields
159: tp! text
SurveyFieldRecord: n! id; t! type visibility; t inputType description defaultValue content; tp! label; tp errorMessage placeholder; t/160[] choices; z/161[] inputs
160: t! text value
161: t! id; tp! label; t name
162: ForumRecord! data
163: n! id
ReplyRecord: t report_button_text report_type short_content preview_data link_embed_url date_gmt status; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n! id parent; n reply_to depth; RenderedTitle title; RenderedText content; 164 action_states; 165 current_user_permissions; 166 _embedded
164: 
165: 
166: MemberRecord[]! user
167: n! id
168: n! id
GroupTypeRecord: t! name; 169! labels
169: tp! name
170: NavTabRecord[]! tabs
NavTabRecord: t! id; tp! title; t link; 171[] children
171: t! id; tp title; t link
172: GroupRecord! previous
GroupMembershipRecord: n id; 173 _embedded
173: GroupRecord[] group
GroupMemberRecord: n! id; t link mention_name user_login user_nicename nicename cover_url friendship_status last_activity user_email role plural_role; tp name profile_name fullname display_name; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 15 loggedin_user_permissions; tu registered_date date_modified; 16 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 19 member_rest
AvatarAnswerRecord: t thumb full warning
CoverAnswerRecord: t! image; t warning
GroupInviteRecord: n! id user_id group_id; RenderedText message; tu date_modified; 174 _embedded
174: MemberRecord[] inviter; GroupRecord[] group
GroupRequestRecord: n! id user_id; n group_id; 175 _embedded
175: MemberRecord[]! user; GroupRecord[] group
CourseCategoryRecord: n! id; tp! name; MediaSizes icon; n[]! courses
CourseTreeRecord: 176[]! prenext; TreeLesson[]! lessons; TreeQuiz[] quiz
176: n! id parent; t! type
TreeLesson: n! id; th! title; e/LockReason error_message; TreeQuiz[] quiz; n progression; TreeTopic[] topics
TreeQuiz: n! id; th! title; e/LockReason error_message
TreeTopic: n! id; th! title; e/LockReason error_message; TreeQuiz[] quiz
CertificateRecord: t link filename type date; RenderedTitle! title
QuizAttemptRecord: 177 quiz; t! Date; n! result score count awarded_points possible_points
177: n ID; th! post_title
LearnTopicRecord: n! id lesson; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedTitle! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_topic; e/MediaSizes featured_media; e/120 duration; n[] quizzes; e/121 settings; 178 _embedded
178: AuthorRecord[] author; LessonRecord[] lesson; CourseRecord[] course; QuizRecord[] quizzes; LearnTopicRecord[] next_topic
AssignmentRecord: n! id; RenderedTitle! title; 179 assignment_status; s comments_count; t file_link; n lesson topic
179: t! status label
180: AssignmentRecord! previous
181: CommentRecord! previous
QuizQuestionRecord: n! id index; RenderedText title; BlockRecord[] title_native; t hint category gradedType; n points; t! question_type; (QuizOption/182&183[])[] options; QuizOption[] options_1; e/184 resume_data
QuizOption: t! title; t value; n pos
182: t! type value
183: t! type; t[]! value
184: 
QuizVerdictRecord: t message; *[] sentItems possibleItems; f/f[] sentItemsCorrect
QuizResultRecord: QuizVerdictRecord{}! answers; n! result; n average_result passing_percentage time awarded_points possible_points; t message; 185[] cats; e/FileLink certificate
185: t! name; n! result
FileLink: t link filename
QuizUploadRecord: t! filelink filename
LeaderboardRecord: t! name date; n! point result
AlbumRecord: n! id; tp! title; n user_id group_id; tu date_created; t privacy user_email user_nicename; s parent; tp display_name; 186 media
186: MediaRecord[]! medias; s! total_media total_video
AlbumAnswerRecord: AlbumRecord! album
MediaDeletedRecord: MediaRecord[]! previous; (f/187){} deleted
187: t[]{} errors
PosterRecord: n! attachment_id; ImageSizes! url
UploadRecord: n! upload_id; t! upload; t upload_thumb thumb name url msg_url vid_msg_url ext
DocumentUploadRecord: n! id; t! name; t url full uri svg_icon extension size type text
188: FeaturedImageRecord! previous
FolderTreeRecord: n! id; tp! title; s! parent
189: t report_button_text report_type type description filename extension extension_description size svg_icon download_url url privacy visibility group_status; n id folder_id count user_id group_id activity_id attachment_id; tp title display_name group_name; tu date_created date_modified; MediaFileData attachment_data; ItemPermissions user_permissions; 30 _embedded
190: DocumentRecord! previous
MpSettingsRecord: s courses-per-page; t courses-sort-order courses-sort-order-direction; 191 active_addons
191: 
MpAuthorRecord: n! author_id; t! name
MpSectionsRecord: 202[]! sections
202: n! id; th! title; MpCurriculumItem[] lessons
MpCurriculumItem: n! id; th! title; t! type
MpLessonRecord: n! id; th! title; t url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
203: n id; th title; t url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
204: n id; th title; t url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
MpQuizRecord: n! id; th! title; t url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[]! questions; 206[] answers; e/207 attempt; n attempt_id; s passing_score retake_limit
MpQuestionRecord: n! id; t! text type; t feedback; t[] options; t/t[] answer; e/205 settings
205: s min max; t lowLabel highLabel
206: n! question_id; t answer
207: n! id; t! status; s attempts points_awarded
208: n id attempt_id; th title; t url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 206[] answers; e/207 attempt; s passing_score retake_limit
209: n id attempt_id; th title; t url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 206[] answers; e/207 attempt; s passing_score retake_limit
MpAssignmentRecord: n! id; th! title; t url status content excerpt thumbnail_url date_gmt score score_summary; BlockRecord[] content_native; n section_id; s lesson_order essay_min_chars essay_max_chars points_possible; t! type; t[] file_type; e/210 submission
210: t feedback finished_at submission_date assignment_content assignment_url; s bonus_points points_awarded points_possible score; n id
211: n id section_id; th title; t url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/210 submission
212: n id section_id; th title; t url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/210 submission
MpGradeRecord: n! id; th! title; MpWorkRecord attempt submission
MpWorkRecord: t feedback finished_at submission_date; s bonus_points points_awarded points_possible score
MemberSearchFormRecord: s id; SignupFieldRecord[] fields
214: NavTabRecord[]! tabs
MemberTypeRecord: t! name; 215 labels
215: tp singular_name
ProfileGroupRecord: n! id; tp! name; ProfileFieldRecord[] fields
ProfileFieldRecord: n! id; tp! name; tp alternate_name; RenderedText description; t! type; t allow_custom_visibility visibility_level; 216/ProfileOptionRecord[] options; 218 data; 219[] repeater_data
ProfileOptionRecord: s! id; t! name; t value icon
216: 217[]! year
217: t! name
218: ProfileValueRecord value
ProfileValueRecord: t/t[] raw; t rendered; t[]/t{} unserialized
219: n! id; ProfileValueRecord! value; t! visibility_level
ProfileUpdateRecord: ProfileGroupRecord[]! data; f/220{}! updated
220: t/t{}! message
ProfileSetRecord: ProfileGroupRecord! data; 221{} error
221: t! message
MemberActionRecord: MemberRecord! data
FriendshipRecord: n! id initiator_id; n friend_id
PresenceRecord: n! id; t! status
ReportFormRecord: 222[]! options
222: t! name value; t description show_when
ReportAnswerRecord: t! item_type; s! item_id; 223 _embedded
223: MemberRecord[] user; ReportedItem[] activity media document comment reply topic forum group
ReportedItem: t report_button_text report_type; n! id
BlockedMemberRecord: n! id; t! last_updated; 224 _embedded
224: MemberRecord[] user
225: BlockedMemberRecord! previous
EmailInviteRecord: n! id; t! name email; tu! date
EmailInviteAnswerRecord: t failed exists; EmailInviteRecord[] data
ValueLabelRecord: t! value label
226: EmailInviteRecord! previous
AchievementRecord: n! id; RenderedTitle! title; RenderedText content; t image points_type; s points; e/227 settings
227: 
PointsRecord: n! id; RenderedTitle! title; RenderedText content; t image points_type label_position; s points; e/227 settings; tp singular_name plural_name
231: NotificationRecord! previous
SubscriptionTypeRecord: t! type; tp! label; n! count
SubscriptionRecord: n! id item_id; t! type; tp! title; ImageSizes icon; t link parent_html description_html; 233 _embedded
233: ForumRecord[] forum; TopicRecord[] topic
234: SubscriptionRecord! previous
235: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n id is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; tp group_name; ImageSizes[] avatar; tu date start_date; s unread_count; t next_messages_timestamp; RecipientRecord{} recipients; RenderedText message excerpt; f/125 can_send_message; nz message_id; 126 loggedin_user_permissions; MessageRecord[] messages; 128 _embedded
236: ThreadRecord[]! data
237: ThreadRecord! previous
RecipientSearchRecord: s! id; t! text; t image
OrderRecord: s! order_id; t store_product_id order_status; s fxapp_product_id transaction_date_ms
TutorSettingsRecord: t course_completion_process course_archive_filter_sorting course_permalink_base hide_quiz_details quiz_when_time_expires; *{} supported_course_filters
249: 250[] topics
250: n! id; th! title; TutorContentItem[]! children
TutorContentItem: n! id; th! title; t! type; t result
TutorGradebookRecord: 251 final_grade; TutorGradeRecord[]! grades
251: t! gradename color; s gradepoint_only gradescale
TutorGradeRecord: n! gradebook_id; t! result_for; th! title; s earned_grade_point grade_point; t grade_name grade_config; n course_id quiz_id assignment_id
252: TutorAnnouncementRecord[]! data
TutorAnnouncementRecord: n! ID; th! post_title; t! post_content date author_name; t author_avatar
TutorReviewsRecord: 253! data
253: s! rating_avg; n! rating_count; 254! count_by_value; TutorReviewRecord[]! reviews my_reviews
254: n! 1 2 3 4 5
TutorReviewRecord: s! comment_ID rating user_id; t! comment_content comment_date comment_status comment_author; t user_avatar
TutorCommentRecord: n! id; t! author date; t author_avatar; RenderedText! content; TutorCommentRecord[] replies
TutorAttemptResultRecord: 255! type; th! title; t! given_answer correct_answer result; t explanation
255: t! name
TutorQuestionRecord: n! id course_id user_id; t! created_at_gmt display_name; t question_content answer_content user_avatar; s answer_count
TutorNotificationRecord: n! ID; th! title; t content; t! status created_at_readable; n post_id
AfterAjaxRecord: t! hash; StoredMessageRecord! message; n{}! recipient_inbox_unread_counts; n! thread_id
StoredMessageRecord: n! id sender_id; t! content date excerpt; tp sender_name; t sender_link sender_avatar star_link display_date; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document
LiveMediaRecord: nt! id; t title full thumbnail ext vid_ids_fake privacy; nt attachment_id; n width height message_id thread_id
LiveDocumentRecord: nt! id; nt attachment_id; t title document_title filename url full extension extension_description size svg_icon type
LiveMessageRecord: t content sender_link sender_avatar display_date excerpt date; tp sender_name; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document; n! id thread_id sender_id; t! hash
`;

/** By the name of the endpoint. */
export const answers = `
socialLogin: SignInAnswerRecord
register: SignupAnswerRecord&ErrorRecord
verifySignup: SignupAnswerRecord&ErrorRecord
verifyCode: SignInAnswerRecord
getSignupFields: SignupFieldRecord[]
getAccountSettingsTabs: AccountTabRecord[]
getAccountSettings: FormFieldRecord[]
updateAccountSettings: FormAnswerRecord
registerDevice: DeviceRecord
updateDevice: DeviceRecord
fetchActivityFull: ActivityRecord
activitiesDetails: DetailsRecord
newActivity: ActivityRecord
updateActivity: ActivityRecord
deleteActivity: 58
favoriteActivity: 60
pinActivity: ActivityActionRecord
commentStatusActivity: ActivityActionRecord
notificationStatusActivity: ActivityActionRecord
replyToActivity: ActivityCommentsRecord
fetchActivityComments: ActivityCommentsRecord
updateActivityComment: ActivityRecord
fetchMentions: MentionRecord[]
fetchUserReactions: UserReactionRecord[]
getPreviewData: LinkPreviewRecord
createPoll: PollRecord
updatePoll: PollRecord
updatePollOptionVote: 63/PollVoteRecord[]
addPollOption: PollOptionRecord
deletePollOption: 64
fetchOptionVotes: PollVoteRecord[]
fetchActivityTopics: ActivityTopicRecord[]
createGroupTopic: ActivityTopicRecord
updateGroupTopic: ActivityTopicRecord
reorderGroupTopics: ActivityTopicRecord[]
getBlogsFull: PostRecord[]
getPostFull: PostRecord
getBlogCategories: CategoryRecord[]
getBlogCreationTimeData: ArchiveRecord[]
getSingleBlogRelatedPosts: PostRecord[]
getSingleComments: CommentRecord[]
createComment: CommentRecord
deleteComment: 69&CommentRecord
getBookmarks: BookmarkRecord
getBookmark: BookmarkRecord
deleteBookmark: 70
deleteBookmarks: 71[]
batchUpdateBookmarks: BookmarkRecord&72[]
getSites: SiteRecord[]
getFenwixAppSites: SiteRecord[]
bulkResources: DeepLinkRecord[]
getAppPageData: AppPageRecord
fetchDirectortBlockList: DirectoryItemRecord[]
fetchDirectortBlockFilter: 150[]{}
authorizeLiveChannel: 151
getGifs: GifListRecord
searchGifs: GifListRecord
getVimeoInfo: VimeoRecord
getSurvey: SurveyRecord
fetchForumsFull: ForumRecord[]
fetchForum: ForumRecord
subscribeForum: 162
fetchTopicsFull: TopicRecord[]
fetchTopic: TopicRecord
getTopic: TopicRecord
newTopic: TopicRecord
updateTopic: TopicRecord
topicAction: TopicRecord
mergeTopic: 163
getRelatedTopics: TopicRecord[]
fetchRepliesFull: ReplyRecord[]
fetchReplies: ReplyRecord[]
newReply: ReplyRecord
updateReply: ReplyRecord
replyAction: ReplyRecord
splitReply: 167
moveReply: 168
fetchSocialGroupsFull: GroupRecord[]
groupsDetails: DetailsRecord
getGroupTypes: GroupTypeRecord[]
fetchGroup: GroupRecord
socialGroupTabRequest: 170
groupsSettings: FormFieldRecord[]
updateGroupsSettings: FormAnswerRecord
createGroup: GroupRecord
editGroupGeneral: GroupRecord
deleteGroup: 172
joinGroup: GroupMembershipRecord
leaveGroup: GroupMembershipRecord
updateGroupMember: GroupMemberRecord
fetchGroupMembersFull: GroupMemberRecord[]
uploadGroupImage: AvatarAnswerRecord
uploadGroupCover: CoverAnswerRecord
getGroupPhoto: AvatarAnswerRecord
getGroupCover: CoverAnswerRecord
fetchGroupInvitesFull: GroupInviteRecord[]
groupInviteCreate: GroupInviteRecord[]
fetchGroupRequestsFull: GroupRequestRecord[]
fetchGroupRequests: GroupRequestRecord[]
groupRequestCreate: GroupRequestRecord
groupRequestModify: GroupMembershipRecord
getCoursesFull: CourseRecord[]
getMyCourses: CourseRecord[]
getCategoriesWithCoursesFull: CourseCategoryRecord[]
getCategoriesWithCourses: CourseCategoryRecord[]
getSingleCourse: CourseRecord
getCourseDetails: CourseTreeRecord
getCourseMembers: MemberRecord[]
getMyCertificates: CertificateRecord[]
getResults: QuizAttemptRecord[]
getLessons: LessonRecord[]
getLessonsOfCourse: LessonRecord[]
getLesson: LessonRecord
completeLesson: LessonRecord
getTopics: LearnTopicRecord[]
loadTopicsOfLesson: LearnTopicRecord[]
getSingleTopic: LearnTopicRecord
completeTopic: LearnTopicRecord
fetchAssignments: AssignmentRecord[]
uploadAssignment: AssignmentRecord
deleteAssignment: 180
getAssignmentSingleComments: CommentRecord[]
createAssignmentComment: CommentRecord
deleteAssignmenComment: 181&CommentRecord
getQuiz: QuizRecord
startQuiz: QuizQuestionRecord[]
checkAnswer: QuizVerdictRecord
completeQuiz: QuizResultRecord
uploadQuestionFile: QuizUploadRecord
getLeaderBoard: LeaderboardRecord[]
getPhotos: MediaRecord[]
getAlbums: AlbumRecord[]
getAlbumMedia: AlbumRecord
createAlbum: AlbumAnswerRecord
updateAlbum: AlbumAnswerRecord
createPhotos: MediaRecord[]
moveMedia: MediaRecord[]
updateMedia: MediaRecord
deletePhoto: MediaDeletedRecord
getGlobalPhotosDetails: DetailsRecord
postPhotos: MediaRecord[]
getVideos: MediaRecord[]
getVideo: MediaRecord
createVideos: MediaRecord[]
updateVideo: MediaRecord
deleteVideo: MediaDeletedRecord
getGlobalVideosDetails: DetailsRecord
getVideoThumbnails: PosterRecord[]
updateVideoPoster: PosterRecord[]
deleteVideoThumbnail: PosterRecord[]
uploadMedia: UploadRecord
uploadFXPlatformMedia: UploadRecord
uploadFXPlatformVideo: UploadRecord
uploadFeaturedImage: FeaturedImageRecord
uploadDocument: DocumentUploadRecord
deleteFeaturedImage: 188
fetchDocumentsFull: DocumentRecord[]
getFolder: DocumentRecord
documentsTree: FolderTreeRecord[]
documentsDetails: DetailsRecord
createDocument: 189
updateDocument: DocumentRecord
deleteDocument: 190
getMpLmsSettings: MpSettingsRecord
mpFetchCourseCategories: CategoryRecord[]
mpFetchCourseAuthor: MpAuthorRecord[]
mpFetchSingleCourse: MpCourseRecord
mpFetchCourseTree: MpSectionsRecord
mpFetchCourseGroups: GroupRecord[]
mpFetchSingleLesson: MpLessonRecord
mpSingleLessonStart: f/203
mpSingleLessonComplete: f/204
mpFetchSingleQuiz: MpQuizRecord
mpStartQuiz: 208
mpSubmitQuiz: 209
mpFetchSingleAssignment: MpAssignmentRecord
mpSingleAssignmentStart: f/211
mpSingleAssignmentComplete: 212
mpFetchQuizGrade: MpGradeRecord[]
mpFetchAssignmentGrade: MpGradeRecord[]
fetchMembersFull: MemberRecord[]
membersDetails: DetailsRecord
fetchMembersAdvancedSearchForm: MemberSearchFormRecord
getMember: MemberRecord
getUsers: UserRecord[]
updateUser: UserRecord
getProfileTabs: 214
getProfileTypes: MemberTypeRecord[]
xProfileFields: ProfileGroupRecord[]
xProfileFieldsEdit: ProfileUpdateRecord
addRepeater: ProfileSetRecord
deleteRepeater: ProfileSetRecord
reorderRepeaters: ProfileSetRecord
uploadProfileImage: AvatarAnswerRecord
uploadProfileCover: CoverAnswerRecord
getProfilePhoto: AvatarAnswerRecord
followMember: MemberActionRecord
fetchFriendRequests: FriendshipRecord[]
friendRequestCreate: FriendshipRecord
updateUserPresence: PresenceRecord[]
getReportCategories: ReportFormRecord[]
postReport: ReportAnswerRecord
getBlockedUsers: BlockedMemberRecord[]
blockUser: BlockedMemberRecord
unblockUser: 225
getEmailInvites: EmailInviteRecord[]
sendEmailInvite: EmailInviteAnswerRecord
getEmailInvitesProfileTypes: ValueLabelRecord[]
revokeEmailInvite: 226
getAchievements: AchievementRecord[]
fetchRanks: AchievementRecord[]
fetchPoints: PointsRecord[]
fetchNotifications: NotificationRecord[]
bulkReadNotifications: NotificationRecord[]
fetchNotification: NotificationRecord
markNotification: NotificationRecord
deleteNotification: 231
updateNotificationSubscriptions: PushSettingsRecord[]
getNotificationSubscriptions_depricated: PushSettingsRecord[]
updateNotificationSubscriptions_depricated: PushSettingsRecord[]
getNotificationSubscriptionTypes: SubscriptionTypeRecord[]
getNotificationSubscriptionsByType: SubscriptionRecord[]
setNewSubscription: SubscriptionRecord
removeNotificationSubscription: 234
fetchMessagesFull: ThreadRecord[]
fetchMessages: ThreadRecord[]
fetchThread: ThreadRecord
searchThread: 235
newMessage: ThreadRecord
newGroupMessage: 236
threadAction: ThreadRecord
deleteThread: 237
searchRecipients: RecipientSearchRecord[]
createOrder: OrderRecord
purchase: OrderRecord
refreshOrder: OrderRecord
getOrders: OrderRecord[]
getProducts: ProductRecord[]
getProductsByIds: ProductRecord[]
getProductsForItem: ProductRecord[]
getTutorSettings: TutorSettingsRecord
getSingleTutorCourses: TutorCourseRecord
getTutorCourseContent: 249
getTutorCourseResources: TutorFile[]
getTutorCourseCategory: CategoryRecord[]
getTutorCourseTag: CategoryRecord[]
getTutorCourseGrade: TutorGradebookRecord
getTutorCourseAnnouncement: 252
getCourseRating: TutorReviewsRecord
getTutorSingleLesson: TutorLessonRecord
getTutorLessonComments: TutorCommentRecord[]
postTutorLessonComment: TutorCommentRecord
getTutorSingleQuiz: TutorQuizRecord
startTutorQuiz: TutorQuizRecord
getTutorAttemptDetails: TutorAttemptResultRecord[]
getTutorSingleAssignment: TutorAssignmentRecord
getTutorStartAssignment: TutorAssignmentRecord
postTutorAssignment: TutorAssignmentRecord
getTutorCourseQnAQuestions: TutorQuestionRecord[]
getTutorCourseQnAAnswers: TutorQuestionRecord[]
postCourseQnAQuestion: TutorQuestionRecord
postCourseQnAAnwser: TutorQuestionRecord
getTutorNotifications: TutorNotificationRecord[]
`;

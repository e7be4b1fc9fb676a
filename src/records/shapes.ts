// Made by scripts/recordShapes.cjs from the types beside it.
export const shapes = `
SignInAnswerRecord: t access_token refresh_token user_email user_nicename user_display_name login_type response; n user_id; 1 tutor_lms_auth; t/TokenRecord token
1: t! key secret
TokenRecord: t! access_token refresh_token; n! user_id; t user_email user_nicename user_display_name login_type; 1 tutor_lms_auth
5: t! access_token refresh_token
8: 
ActivityRecord: t report_button_text report_type title post_title content_stripped preview_data link_embed_url link activity_status privacy comment_closed_notice feature_media; MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id user_id; tp name reacted_names; 31 user; ImageSizes user_avatar; t! component type; RenderedText content; n primary_item_id secondary_item_id; tu! date; s favorite_count comment_count level_comment_count; nz reacted_id; 32[] reacted_counts; ActivityRecord[] comments; 33[] platform_media; PollRecord[] fx_poll; e/ActivityTopicRecord fx_topic; e/ActivityData activity_data; 37 _embedded
MediaRecord: t report_button_text report_type type description privacy visibility url download_url full thumb; n! id; tp title display_name group_name; n user_id group_id activity_id album_id attachment_id; tu date_created; MediaFileData attachment_data; ItemPermissions user_permissions; 12 _embedded
MediaFileData: t thumb full mime_type length_formatted file large activity_thumb media_theatre_popup; n width height; 11{} sizes; e/MediaMeta meta
11: t! file
MediaMeta: n width height; t mime_type length_formatted file; 11{} sizes
ItemPermissions: n edit_privacy edit_post_privacy
12: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
MemberRecord: n! id; t link mention_name user_login user_nicename nicename cover_url friendship_status last_activity user_email; tp name profile_name fullname display_name; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 15 loggedin_user_permissions; tu registered_date; 16 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 19 member_rest
AvatarUrls: t thumb full 24 48 96
ImageSizes: t thumb full
MemberTypeLabel: 13 labels; 14 label_colors
13: tp singular_name
14: t color_type color background_color background-color
15: 
16: s point
PointBadgeRecord: s! point; tp singular_name plural_name; t label_position image
RankBadgeRecord: 17 rank; t image
17: tp! title; t thumbnail_url
AchievementBadgeRecord: 18[] achievement; t image
18: tp! title; t thumbnail_url
19: ImageSizes avatar; t mention_name user_email
GroupRecord: t report_button_text report_type status link last_activity cover_url; n! id; tp! name; RenderedText description; n creator_id parent_id subscribed_id forum; n[] subgroups_id course_ids; s members_count; AvatarUrls avatar_urls; 20[] admins; tp role plural_role group_type_label; 21 loggedin_user_permissions; t[] types; e/22 group_type; 24 _embedded
RenderedText: t! rendered; t raw
20: tp! fullname; ImageSizes avatar
21: 
22: t[] types; 23[] member_type_join
23: t! name
24: MemberRecord[] user; ForumRecord[] forum
ForumRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time; n! id; RenderedTitle! title; RenderedText content; s total_reply_count total_topic_count; e/ImageSizes featured_media; z/25 group; 26 action_states; 27 user_permission; SubForumRecord[] sub_forums; 29 _embedded
RenderedTitle: th! rendered; t raw
25: n! id; tp! name; AvatarUrls avatar_urls
26: 
27: 
SubForumRecord: n! id; t! title; 28! count
28: s! topic reply
29: MemberRecord[] user; GroupRecord[] group
DocumentRecord: t report_button_text report_type description filename extension extension_description size svg_icon download_url url privacy visibility group_status; n! id; t! type; n folder_id count user_id group_id activity_id attachment_id; tp title display_name group_name; tu date_created date_modified; MediaFileData attachment_data; ItemPermissions user_permissions; 30 _embedded
30: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
GifAttachment: t preview_url video_url
31: n! user_id; tp! profile_name
32: n! id count
33: t media_url full
PollRecord: n! id user_id; tp! question; t status vote_disabled_date; n total_votes; 34 settings; 35 user_permissions; PollOptionRecord[]! options
34: n duration
35: 
PollOptionRecord: n! id poll_id option_order total_votes user_id; tp! option_title; n vote_id; 36 user_data
36: t! username; t user_domain
ActivityTopicRecord: n! topic_id; tp! name; t slug permission_type menu_order item_id
ActivityData: n album_id folder_id group_id; tp group_name; e/FeaturedImageRecord fx_activity_post_feature_image
FeaturedImageRecord: n! id; n upload_id; t! url; t thumb medium position
37: MemberRecord[] user; TopicRecord[] topic
TopicRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time preview_data link_embed_url topic_tags topic_status; n! id; RenderedTitle! title; RenderedText content; s total_reply_count reply_count voice_count; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n forum_id; BlockRecord[] content_native; 55 action_states; 56 current_user_permissions; 57 _embedded
BlockRecord: t! type; t render; e/BlockStyle style; e/BlockData/BlockRecord[][] data; t/48/46&47[] content; BlockRecord[] group_blocks quote_blocks coverData; 49[] buttonData; 51[] gallery_item
BlockStyle: e/BlockStyle parent_style; t gradient backgroundColor headerTextColor textColor align; t/38 color; 40 border; 41 focalPoint
38: 39 duotone
39: t! highlights shadows
40: t width; t/t{} radius
41: t! x y
BlockData: tp title; t icon_url src linkSrc file_url caption gallery_caption citation align height poster button_text content_type; BlockSource data_source; DirectorySettings directory_settings; 43[] quick_links; t/t[] url; BlockRecord[] media_text columns; TableRow[]/TableRow{} rows
BlockSource: t route; *{} request_params
DirectorySettings: 42[] filter_options
42: t! name; tp! label
43: MenuIconRecord! icon; 44! data
MenuIconRecord: t type id uri uri_active style icon_style box_style color fg_color fill_color tint_color
44: tp! title; t! url
TableRow: BlockRecord[]! columns; 45 style
45: t background-color
46: t! data
47: t! type src
48: t src resizer_js_src
49: 50! data; BlockStyle style
50: t button_text url
51: 52! attribute; 54 data
52: t! url; t linkSrc; 53 sizes
53: n width height
54: t item_caption
55: 
56: 
57: MemberRecord[] user author; ForumRecord[] forum; GroupRecord[] group
PostRecord: n! id; t link date date_gmt comment_status search_content; RenderedTitle title; RenderedText content excerpt; AccessRecord fx_access; BlockRecord[] content_native; tp author_name; n[] categories; s comments_count; n featured_media; BookmarkState app_bookmark; 65 _embedded
AccessRecord: RestrictMessageRecord restrict_message
RestrictMessageRecord: t source; RestrictContentRecord content
RestrictContentRecord: t title content button_text button_action; s app_page_id iap_product_id
BookmarkState: n bookmark_id; t bookmark_date
65: AuthorRecord[] author; FeaturedPicture[] wp:featuredmedia; CategoryRecord[][] wp:term; CommentRecord[][] replies
AuthorRecord: n! id; tp name fullname display_name; t link; AvatarUrls avatar_urls; ImageSizes avatar
FeaturedPicture: t! source_url; 66 media_details
66: n width height; PictureVariant{} sizes
PictureVariant: n! width height; t! source_url
CategoryRecord: n! id; tp! name; t slug
CommentRecord: t report_button_text report_type date_gmt status author_url; n! id post parent; CommentRecord[] children; RenderedText! content; n author; tp author_name; AvatarUrls author_avatar_urls; 67 _embedded
67: AuthorRecord[] author; 68[] up
68: n! id; s! comments_count
SettingsRecord: t{}{}! languages; t language mp_api_auth_key; 73 config; 74 app_languages_config; FeatureSwitch{} features; 76 app_auth; 78 demo_credentials; 79 app_menu; 81 access_controls; 84 iap; 88 min_supported_version; 89 app_rating; 91 bugs_email; 92 support_email; 93 app_sharing; 94 compatibility; 95 bookmark; 96[] connected_sites; 97 badges; LabelsRecord gamipress; 98 learndash; ListOrderRecord courses course_categories; 99 theme_options; 100 vimeo; BrandingRecord branding; 104 _embedded
73: t language
74: 75{} app_active_languages; t requested_language; t{} languages_strings
75: t! name
FeatureSwitch: 
76: t signup_form; 77 can_request_delete_account
77: 
78: t username password
79: 80 ios android
80: t more_menu_position floating_button_position title_position
81: 82 posts pages app_pages learndash_courses; 83 app; RestrictContentRecord default_restrict_message
82: RestrictMessageRecord restrict_message
83: t restrict_action; s restrict_page_id app_page_id
84: t register_show_products subscribe_message; s terms_page_id; 85 review_version; 86 terms_page; 87 privacy_page
85: t ios android
86: t! title url
87: t! title url
88: s ios android
89: 90 ios android
90: t store_app_id store_app_locale
91: 
92: 
93: t label link
94: t open_link_in
95: 
96: t! label url type
97: t[] points_placement ranks_placement achievements_placement
LabelsRecord: t{} labels permalinks
98: t{} labels permalinks
ListOrderRecord: t order orderby; n[] exclude
99: t body_background custom_js
100: t auth_code
BrandingRecord: 101 styles; 103[]{} fonts; t login_logo login_background_img register_background_img home_screen_logo_v1 drawer_background_img splash_screen_img splash_spinner_color app_icon_ios app_icon_android
101: t{} colors gutenberg_classes; 102{} typography; t authStyle
102: t! family; n scale
103: t! name base64 ext
104: 
MenuRecord: MenuItemRecord[]! tabbar more headerbar; 146 headerbar-action-items
MenuItemRecord: s! id; s menu_id item_id parent_id; t! label type object; t item_type item_slug icon_type; n menu_order; 105 data; MenuIconRecord icon; AccessRecord fx_access; DeepLinkRecord deeplink_data; 145 fx_topic; MenuItemRecord[] section
105: s id; t link parent deeplink_path; n[] iap_products
DeepLinkRecord: t! url action; t namespace tab post_type taxonomy name key login; s item_id id course_id reply_id sub_tab year category; n user_id term_id; n[] iap_products; AccessRecord fx_access; 106 fx_topic; DeepLinkEmbeds _embedded
106: n! id; t! name
DeepLinkEmbeds: ActivityRecord[] activity; MemberRecord[] member user; GroupRecord[] group; TopicRecord[] topic; ForumRecord[] forum; PostRecord[] posts; PageRecord[] pages; AppPageRecord[] app_page; CourseRecord[] course courses; LessonRecord[] lesson; QuizRecord[] quiz; ThreadRecord[] messages; MemberRecord[][] recipients; TutorLessonRecord[] tutor_lesson; TutorQuizRecord[] tutor_quiz; TutorAssignmentRecord[] tutor_assignments
PageRecord: n! id; t link; RenderedTitle title; RenderedText content; AccessRecord fx_access
AppPageRecord: n! id; RenderedTitle! title; BlockRecord[]! content; AccessRecord fx_access
CourseRecord: n! id; t link date_gmt materials last_activity_time video course_completion_page; e/LockReason error_message; AccessRecord fx_access; RenderedTitle! title; 107 content; BlockRecord[] content_native; n author enrolled_members; e/MediaSizes featured_media cover_media; RenderedText price; s progression; e/108 course_status; e/109 certificate; 110[] lessons; n[] access_list categories; MemberRecord[] members; 111 _embedded
LockReason: t code message
107: t rendered short
MediaSizes: t small large
108: t btn_text tooltip
109: t link filename
110: t section_title; n[]! lessons_list
111: MemberRecord[] members; AuthorRecord[] author; (CategoryRecord/CategoryRecord[])[] categories; (QuizRecord/QuizRecord[])[] quizzes; ProductRecord[][] iap_products
QuizRecord: n! id; t link date_gmt materials mode; e/LockReason error_message; AccessRecord fx_access; th/RenderedTitle! title; RenderedText content; BlockRecord[] content_native; n menu_order; 112 _embedded; QuizSettingsRecord settings; e/115 quiz_resume_activity; f/119[] form
112: AuthorRecord[] author
QuizSettingsRecord: n _timeLimit _formShowPosition; *[] _resultText; 113 _toplistData; 114 _quiz_saving
113: s toplistDataShowLimit toplistDataShowIn
114: n quiz_resume_cookie_send_timer
115: e/QuizResumeRecord data
QuizResumeRecord: e/116 items; 117 main
116: n[] randomOrder
117: (z/QuizReviewEntry)[] reviewBox; nz lastQuestion; n nextQuestion
QuizReviewEntry: 118 item; t save
118: 
119: n! id; t! type fieldname; z/t[] data
ProductRecord: n! product_id; t! product_name; t product_desc product_tagline product_image integration_type app_product_type fxapp_product_type; t[] benefits; StoreListingRecord ios android
StoreListingRecord: t store_product_id store_product_type store_product_status
LessonRecord: n! id; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedTitle! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_lesson; e/MediaSizes featured_media; e/120 duration; n[] quizzes topics; e/121 settings; 123 _embedded
120: n min; t cookie_key
121: VideoProgressRecord video; AssignmentUploadRecord assignment_upload
VideoProgressRecord: t shown cookie_key; s shown_after_lesson_video_auto_complete_delay
AssignmentUploadRecord: t[] file_extensions; s file_size_limit; 122 grading_type
122: s upload_limit_count
123: AuthorRecord[] author; CourseRecord[] course; QuizRecord[] quizzes
ThreadRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id; n is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; tp group_name; ImageSizes[] avatar; tu date start_date; s unread_count; t next_messages_timestamp; RecipientRecord{}! recipients; RenderedText message excerpt; f/125 can_send_message; nz message_id; 126 loggedin_user_permissions; MessageRecord[]! messages; 128 _embedded
RecipientRecord: n! user_id; tp! name; t user_link; ImageSizes user_avatars; 124 current_user_permissions
124: 
125: t[]{}! errors
126: 
MessageRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id thread_id sender_id; 127 sender_data; RenderedText! message; tu! date_sent; t display_date group_text group_member_action_type star_link sender_link; RecipientRecord[] group_message_left_join_memebers; n{} recipient_inbox_unread_counts
127: tp! sender_name; ImageSizes user_avatars
128: GroupRecord[] group
TutorLessonRecord: n! id course; RenderedTitle! title; RenderedText content; e/TutorVideoRecord video; e/MediaSizes featured_media; TutorFile[] attachments; AccessRecord fx_access
TutorVideoRecord: t source video_attachment_url video_poster_url video_shortcode_html
TutorFile: n id size_bytes; t! name url; s size; t ext type uploaded_path
TutorQuizRecord: n! id course; RenderedTitle! title; RenderedText content; AccessRecord fx_access; 129 quiz_info; 131 settings; 133 quiz_activity; TutorQuizQuestion[] quiz_question_ans
129: n total_questions; 130 quiz_time; s passing_grade
130: n! value; t! type
131: s attempts_allowed passing_grade short_answer_characters_limit open_ended_answer_characters_limit; t feedback_mode question_layout_view; 132 time_limit
132: s! time_value; t! time_type
133: s attempts_allowed; n attempted_count; TutorAttemptRecord[] quiz_attempts
TutorAttemptRecord: n! attempt_id quiz_id; t! attempt_status attempt_started_at; tz attempt_ended_at; s! total_questions total_marks earned_marks; s total_answered_questions; n correct_answer incorrect_answer
TutorQuizQuestion: 134! question; 136[]! answers
134: n! question_id; t! question_type; th! question_title; t question_description; s question_mark; 135 question_settings
135: 
136: n! answer_id; th! answer_title; t answer_view_format; e/137 image_data
137: t image_url
TutorAssignmentRecord: n! id; n course is_submitting; RenderedTitle! title; RenderedText content; AccessRecord fx_access; 138[] attachments; e/139 submit_info; 140 settings; 142 my_assignment; e/143 results; e/144 instructor_note
138: n! id; t! name attachment_url; t file_size
139: n comment_ID; t comment_content comment_date_readable
140: s allowed_upload_files file_upload_limit total_mark pass_mark; 141 time_duration
141: s! value; t! time; nt deadline
142: t result submitted_content; TutorFile[] attached_files
143: n submit_id; s max_mark pass_mark given_mark; t is_reviewed_by_instructor
144: t instructor_note is_reviewed_by_instructor
145: n! id; t! name
146: 147{} icons; n order
147: MenuIconRecord! icon
BatchAnswerRecord: 148[]! responses
148: n! status
PusherDataRecord: t! alien_hash; n{}! pusher_thread_ids; n[]/n{}! group_thread_ids
MpCourseRecord: n! id; th! title; t url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 192 author; 193[] categories; 194[] tags; t/MpResourcesRecord resources; 198 fxapp_products; 201 _embedded
192: n! id; t avatar display_name username
193: t! name
194: t! name
MpResourcesRecord: 195! sections; 197{}! items
195: 196 downloads links custom
196: t! id label; t[]! items
197: t url label filetype content; th title; n filesize
198: n[] fxapp_product_ids; 199 ios; 200 android
199: 
200: 
201: ProductRecord[][] iap_products
UserRecord: n! id; t link mention_name user_login user_nicename nicename cover_url friendship_status last_activity user_email; tp name profile_name fullname display_name; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 15 loggedin_user_permissions; tu registered_date; 16 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 19 member_rest; 213 platform_user
213: n id friendship_id followers following; t link mention_name user_login user_nicename nicename cover_url friendship_status last_activity user_email; tp name profile_name fullname display_name; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; 15 loggedin_user_permissions; tu registered_date; 16 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 19 member_rest
NotificationRecord: n! id is_new; tu! date; t object component action link_url; n object_id user_id; tp title; RenderedText! description; ImageSizes avatar_urls; 228 user; e/229 rest_actions; 230 _embedded
228: n! id; tp! name
229: t! status; RestActionRecord accept reject
RestActionRecord: t! endpoint method
230: (MemberRecord/MemberRecord[])[] user
PushSettingsRecord: tp! label; 232{}! settings
232: tp! label; t topic
TutorCourseRecord: n! id; t link date_gmt modified_gmt course_validity certificate_url level; RenderedTitle! title; RenderedText content; e/MediaSizes featured_media; e/238 enrolled; TutorPerson author_data; TutorPerson[] instructors; n total_enrolled; e/240 duration; 241 progression; *{} price; 242{} tabs; 243 ratings; 244 ratings_settings; e/245 buttons; e/246 additional_info; 247[] course_prerequisite; AccessRecord fx_access; 248 _embedded
238: 239 enrolled_data
239: t post_date post_date_gmt
TutorPerson: s! id; t! name; t avatar
240: s hours minutes
241: n! completed_percent completed_count total_count
242: t! title
243: n! rating_count rating_sum; s! rating_avg
244: 
245: 
246: TutorVideoRecord video; t[]/t{} material benefits requirements target_audience
247: n! id; t thumb; th! title
248: CategoryRecord[][] tags categories; ProductRecord[][] iap_products
`;

/** By the name of the endpoint. */
export const answers = `
login: SignInAnswerRecord
resetToken: 5
getMemberPermissions: 8
fetchActivitiesFull: ActivityRecord[]
fetchActivities: ActivityRecord[]
getBlogs: PostRecord[]
loadSettings: SettingsRecord
getAppMenu: MenuRecord
batchRequest: BatchAnswerRecord
getPageData: PageRecord[]
getPusherSettings: PusherDataRecord
fetchForums: ForumRecord[]
fetchTopics: TopicRecord[]
fetchSocialGroups: GroupRecord[]
getCourses: CourseRecord[]
mpFetchCourse: MpCourseRecord[]
fetchMembers: MemberRecord[]
getUser: UserRecord
fetchNotificationsDepricated: NotificationRecord[]
getNotificationSubscriptions: PushSettingsRecord[]
getTutorCourses: TutorCourseRecord[]
`;

// Made by scripts/recordShapes.cjs from the types beside it.
export const shapes = `
TokenRecord: t! access_token refresh_token; n! user_id; t user_email user_nicename user_display_name login_type; 1 tutor_lms_auth
1: t! key secret
2: TokenRecord! token
SignupAnswerRecord: 3 data; t message
3: t user_email
ErrorRecord: t! code; t/t{}! message; z/4 data
4: n status; t details; 5[] errors
5: n id; t! message
6: t! access_token refresh_token
SignupFieldRecord: t id code type label name description display; tz value; t[] member_type
SignupOptionRecord: s id; t key value; t! name
7: 8[]! year
8: t! name
9: 
AccountTabRecord: t! slug name; 10[] children
10: t! slug name
FormFieldRecord: t name label description placeholder headline type; FormOptionRecord[]/t{} options; 11[] subfields
FormOptionRecord: s! value; t! label; t description
11: t! name label value
FormAnswerRecord: FormFieldRecord[] data; t notices; t{} error
DeviceRecord: t! uuid; t secret_key device_token
ActivityRecord: t report_button_text report_type name title post_title content_stripped preview_data link_embed_url link activity_status privacy reacted_names comment_closed_notice feature_media; MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id user_id; 32 user; ImageSizes user_avatar; t! component type date; RenderedText content; n primary_item_id secondary_item_id; s favorite_count comment_count level_comment_count; nz reacted_id; 33[] reacted_counts; ActivityRecord[] comments; 34[] platform_media; PollRecord[] fx_poll; e/ActivityTopicRecord fx_topic; e/ActivityData activity_data; 38 _embedded
MediaRecord: t report_button_text report_type type title description privacy visibility display_name group_name date_created url download_url full thumb; n! id; n user_id group_id activity_id album_id attachment_id; MediaFileData attachment_data; ItemPermissions user_permissions; 13 _embedded
MediaFileData: t thumb full mime_type length_formatted file large activity_thumb media_theatre_popup; n width height; 12{} sizes; e/MediaMeta meta
12: t! file
MediaMeta: n width height; t mime_type length_formatted file; 12{} sizes
ItemPermissions: n edit_privacy edit_post_privacy
13: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
MemberRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
AvatarUrls: t thumb full 24 48 96
ImageSizes: t thumb full
MemberTypeLabel: 14 labels; 15 label_colors
14: t singular_name
15: t color_type color background_color background-color
16: 
17: s point
PointBadgeRecord: s! point; t singular_name plural_name label_position image
RankBadgeRecord: 18 rank; t image
18: t! title; t thumbnail_url
AchievementBadgeRecord: 19[] achievement; t image
19: t! title; t thumbnail_url
20: ImageSizes avatar; t mention_name user_email
GroupRecord: t report_button_text report_type status link last_activity cover_url role plural_role group_type_label; n! id; t! name; RenderedText description; n creator_id parent_id subscribed_id forum; n[] subgroups_id course_ids; s members_count; AvatarUrls avatar_urls; 21[] admins; 22 loggedin_user_permissions; t[] types; e/23 group_type; 25 _embedded
RenderedText: t! rendered; t raw
21: t! fullname; ImageSizes avatar
22: 
23: t[] types; 24[] member_type_join
24: t! name
25: MemberRecord[] user; ForumRecord[] forum
ForumRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time; n! id; RenderedText! title; RenderedText content; s total_reply_count total_topic_count; e/ImageSizes featured_media; z/26 group; 27 action_states; 28 user_permission; SubForumRecord[] sub_forums; 30 _embedded
26: n! id; t! name; AvatarUrls avatar_urls
27: 
28: 
SubForumRecord: n! id; t! title; 29! count
29: s! topic reply
30: MemberRecord[] user; GroupRecord[] group
DocumentRecord: t report_button_text report_type title description filename extension extension_description size svg_icon download_url url privacy visibility display_name group_name group_status date_created date_modified; n! id; t! type; n folder_id count user_id group_id activity_id attachment_id; MediaFileData attachment_data; ItemPermissions user_permissions; 31 _embedded
31: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
GifAttachment: t preview_url video_url
32: n! user_id; t! profile_name
33: n! id count
34: t media_url full
PollRecord: n! id user_id; t! question; t status vote_disabled_date; n total_votes; 35 settings; 36 user_permissions; PollOptionRecord[]! options
35: n duration
36: 
PollOptionRecord: n! id poll_id option_order total_votes user_id; t! option_title; n vote_id; 37 user_data
37: t! username; t user_domain
ActivityTopicRecord: n! topic_id; t! name; t slug permission_type menu_order item_id
ActivityData: n album_id folder_id group_id; t group_name; e/FeaturedImageRecord fx_activity_post_feature_image
FeaturedImageRecord: n! id; n upload_id; t! url; t thumb medium position
38: MemberRecord[] user; TopicRecord[] topic
TopicRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time preview_data link_embed_url topic_tags topic_status; n! id; RenderedText! title; RenderedText content; s total_reply_count reply_count voice_count; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n forum_id; BlockRecord[] content_native; 56 action_states; 57 current_user_permissions; 58 _embedded
BlockRecord: t! type; t render; e/BlockStyle style; e/BlockData/BlockRecord[][] data; t/49/47&48[] content; BlockRecord[] group_blocks quote_blocks coverData; 50[] buttonData; 52[] gallery_item
BlockStyle: e/BlockStyle parent_style; t gradient backgroundColor headerTextColor textColor align; t/39 color; 41 border; 42 focalPoint
39: 40 duotone
40: t! highlights shadows
41: t width; t/t{} radius
42: t! x y
BlockData: t title icon_url src linkSrc file_url caption gallery_caption citation align height poster button_text content_type; BlockSource data_source; DirectorySettings directory_settings; 44[] quick_links; t/t[] url; BlockRecord[] media_text columns; TableRow[]/TableRow{} rows
BlockSource: t route; *{} request_params
DirectorySettings: 43[] filter_options
43: t! name label
44: MenuIconRecord! icon; 45! data
MenuIconRecord: t type id uri uri_active style icon_style box_style color fg_color fill_color tint_color
45: t! title url
TableRow: BlockRecord[]! columns; 46 style
46: t background-color
47: t! data
48: t! type src
49: t src resizer_js_src
50: 51! data; BlockStyle style
51: t button_text url
52: 53! attribute; 55 data
53: t! url; t linkSrc; 54 sizes
54: n width height
55: t item_caption
56: 
57: 
58: MemberRecord[] user author; ForumRecord[] forum; GroupRecord[] group
DetailsRecord: FilterTabRecord{} tabs nav; t{} order_options privacy
FilterTabRecord: t! title; s count; t slug
59: 60! previous
60: n! id; t! type; n primary_item_id; t activity_status; s comment_count
61: s favorite_count; nz reacted_id; t reacted_names; 33[] reacted_counts
ActivityActionRecord: t! feedback; ActivityRecord activity
ActivityCommentsRecord: ActivityRecord[]! comments; s level_comment_count
MentionRecord: t! display_id name; t image
UserReactionRecord: n! id reaction_id; 62! _embedded
62: MemberRecord[]! user
LinkPreviewRecord: t title description; t[] images
63: PollRecord! previous
PollVoteRecord: n! id; 64 _embedded
64: MemberRecord[]! user
65: 
66: PollOptionRecord! previous
PostRecord: n! id; t link date date_gmt author_name comment_status search_content; RenderedText title content excerpt; AccessRecord fx_access; BlockRecord[] content_native; n[] categories; s comments_count; n featured_media; BookmarkState app_bookmark; 67 _embedded
AccessRecord: RestrictMessageRecord restrict_message
RestrictMessageRecord: t source; RestrictContentRecord content
RestrictContentRecord: t title content button_text button_action; s app_page_id iap_product_id
BookmarkState: n bookmark_id; t bookmark_date
67: AuthorRecord[] author; 68[] wp:featuredmedia; CategoryRecord[][] wp:term; CommentRecord[][] replies
AuthorRecord: n! id; t name fullname display_name link; AvatarUrls avatar_urls; ImageSizes avatar
68: t! source_url
CategoryRecord: n! id; t! name; t slug
CommentRecord: t report_button_text report_type date_gmt author_name author_url; n! id post parent; CommentRecord[] children; RenderedText! content; n author; AvatarUrls author_avatar_urls; 69 _embedded
69: AuthorRecord[] author; 70[] up
70: n! id; s! comments_count
ArchiveRecord: s! year
71: CommentRecord! previous
BookmarkRecord: n! id; n item_id; t type
72: BookmarkRecord! previous
73: BookmarkRecord! previous
74: BookmarkRecord! previous
SettingsRecord: t{}{}! languages; t language mp_api_auth_key; 75 config; 76 app_languages_config; FeatureSwitch{} features; 78 app_auth; 80 demo_credentials; 81 app_menu; 83 access_controls; 86 iap; 90 min_supported_version; 91 app_rating; 93 bugs_email; 94 support_email; 95 app_sharing; 96 compatibility; 97 bookmark; 98[] connected_sites; 99 badges; LabelsRecord gamipress; 100 learndash; ListOrderRecord courses course_categories; 101 theme_options; 102 vimeo; BrandingRecord branding; 106 _embedded
75: t language
76: 77{} app_active_languages; t requested_language; t{} languages_strings
77: t! name
FeatureSwitch: 
78: t signup_form; 79 can_request_delete_account
79: 
80: t username password
81: 82 ios android
82: t more_menu_position floating_button_position title_position
83: 84 posts pages app_pages learndash_courses; 85 app; RestrictContentRecord default_restrict_message
84: RestrictMessageRecord restrict_message
85: t restrict_action; s restrict_page_id app_page_id
86: t register_show_products subscribe_message; s terms_page_id; 87 review_version; 88 terms_page; 89 privacy_page
87: t ios android
88: t! title url
89: t! title url
90: s ios android
91: 92 ios android
92: t store_app_id store_app_locale
93: 
94: 
95: t label link
96: t open_link_in
97: 
98: t! label url type
99: t[] points_placement ranks_placement achievements_placement
LabelsRecord: t{} labels permalinks
100: t{} labels permalinks
ListOrderRecord: t order orderby; n[] exclude
101: t body_background custom_js
102: t auth_code
BrandingRecord: 103 styles; 105[]{} fonts; t login_logo login_background_img register_background_img home_screen_logo_v1 drawer_background_img splash_screen_img splash_spinner_color app_icon_ios app_icon_android
103: t{} colors gutenberg_classes; 104{} typography; t authStyle
104: t! family; n scale
105: t! name base64 ext
106: 
MenuRecord: MenuItemRecord[]! tabbar more headerbar; 148 headerbar-action-items
MenuItemRecord: s! id; s menu_id item_id parent_id; t! label type object; t item_type item_slug icon_type; n menu_order; 107 data; MenuIconRecord icon; AccessRecord fx_access; DeepLinkRecord deeplink_data; 147 fx_topic; MenuItemRecord[] section
107: s id; t link parent deeplink_path; n[] iap_products
DeepLinkRecord: t! url action; t namespace tab post_type taxonomy name key login; s item_id id course_id reply_id sub_tab year category; n user_id term_id; n[] iap_products; AccessRecord fx_access; 108 fx_topic; DeepLinkEmbeds _embedded
108: n! id; t! name
DeepLinkEmbeds: ActivityRecord[] activity; MemberRecord[] member user; GroupRecord[] group; TopicRecord[] topic; ForumRecord[] forum; PostRecord[] posts; PageRecord[] pages; AppPageRecord[] app_page; CourseRecord[] course courses; LessonRecord[] lesson; QuizRecord[] quiz; ThreadRecord[] messages; MemberRecord[][] recipients; TutorLessonRecord[] tutor_lesson; TutorQuizRecord[] tutor_quiz; TutorAssignmentRecord[] tutor_assignments
PageRecord: n! id; t link; RenderedText title content; AccessRecord fx_access
AppPageRecord: n! id; RenderedText! title; BlockRecord[]! content; AccessRecord fx_access
CourseRecord: n! id; t link date_gmt materials last_activity_time video course_completion_page; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; 109 content; BlockRecord[] content_native; n author enrolled_members; e/MediaSizes featured_media cover_media; RenderedText price; s progression; e/110 course_status; e/111 certificate; 112[] lessons; n[] access_list categories; MemberRecord[] members; 113 _embedded
LockReason: t code message
109: t rendered short
MediaSizes: t small large
110: t btn_text tooltip
111: t link filename
112: t section_title; n[]! lessons_list
113: MemberRecord[] members; AuthorRecord[] author; (CategoryRecord/CategoryRecord[])[] categories; (QuizRecord/QuizRecord[])[] quizzes; ProductRecord[][] iap_products
QuizRecord: n! id; t link date_gmt materials mode; e/LockReason error_message; AccessRecord fx_access; t/RenderedText! title; RenderedText content; BlockRecord[] content_native; n menu_order; 114 _embedded; QuizSettingsRecord settings; e/117 quiz_resume_activity; f/121[] form
114: AuthorRecord[] author
QuizSettingsRecord: n _timeLimit _formShowPosition; *[] _resultText; 115 _toplistData; 116 _quiz_saving
115: s toplistDataShowLimit toplistDataShowIn
116: n quiz_resume_cookie_send_timer
117: e/QuizResumeRecord data
QuizResumeRecord: e/118 items; 119 main
118: n[] randomOrder
119: (z/QuizReviewEntry)[] reviewBox; nz lastQuestion; n nextQuestion
QuizReviewEntry: 120 item
120: 
121: n! id; t! type fieldname; z/t[] data
ProductRecord: n! product_id; t! product_name; t product_desc product_tagline product_image integration_type app_product_type fxapp_product_type; t[] benefits; StoreListingRecord ios android
StoreListingRecord: t store_product_id store_product_type store_product_status
LessonRecord: n! id; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_lesson; e/MediaSizes featured_media; e/122 duration; n[] quizzes topics; e/123 settings; 125 _embedded
122: n min; t cookie_key
123: VideoProgressRecord video; AssignmentUploadRecord assignment_upload
VideoProgressRecord: t shown cookie_key; s shown_after_lesson_video_auto_complete_delay
AssignmentUploadRecord: t[] file_extensions; s file_size_limit; 124 grading_type
124: s upload_limit_count
125: AuthorRecord[] author; CourseRecord[] course; QuizRecord[] quizzes
ThreadRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id; n is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; t group_name date start_date next_messages_timestamp; ImageSizes[] avatar; s unread_count; RecipientRecord{}! recipients; RenderedText message excerpt; f/127 can_send_message; nz message_id; 128 loggedin_user_permissions; MessageRecord[]! messages; 130 _embedded
RecipientRecord: n! user_id; t! name; t user_link; ImageSizes user_avatars; 126 current_user_permissions
126: 
127: t[]{}! errors
128: 
MessageRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id thread_id sender_id; 129 sender_data; RenderedText! message; t! date_sent; t display_date group_text group_member_action_type star_link sender_link; RecipientRecord[] group_message_left_join_memebers; n{} recipient_inbox_unread_counts
129: t! sender_name; ImageSizes user_avatars
130: GroupRecord[] group
TutorLessonRecord: n! id course; RenderedText! title; RenderedText content; e/TutorVideoRecord video; e/MediaSizes featured_media; TutorFile[] attachments; AccessRecord fx_access
TutorVideoRecord: t source video_attachment_url video_poster_url video_shortcode_html
TutorFile: n id size_bytes; t! name url; s size; t ext type uploaded_path
TutorQuizRecord: n! id course; RenderedText! title; RenderedText content; AccessRecord fx_access; 131 quiz_info; 133 settings; 135 quiz_activity; TutorQuizQuestion[] quiz_question_ans
131: n total_questions; 132 quiz_time; s passing_grade
132: n! value; t! type
133: s attempts_allowed passing_grade short_answer_characters_limit open_ended_answer_characters_limit; t feedback_mode question_layout_view; 134 time_limit
134: s! time_value; t! time_type
135: s attempts_allowed; n attempted_count; TutorAttemptRecord[] quiz_attempts
TutorAttemptRecord: n! attempt_id quiz_id; t! attempt_status attempt_started_at; tz attempt_ended_at; s! total_questions total_marks earned_marks; s total_answered_questions; n correct_answer incorrect_answer
TutorQuizQuestion: 136! question; 138[]! answers
136: n! question_id; t! question_type question_title; t question_description; s question_mark; 137 question_settings
137: 
138: n! answer_id; t! answer_title; t answer_view_format; e/139 image_data
139: t image_url
TutorAssignmentRecord: n! id; n course is_submitting; RenderedText! title; RenderedText content; AccessRecord fx_access; 140[] attachments; e/141 submit_info; 142 settings; 144 my_assignment; e/145 results; e/146 instructor_note
140: n! id; t! name attachment_url; t file_size
141: n comment_ID; t comment_content comment_date_readable
142: s allowed_upload_files file_upload_limit total_mark pass_mark; 143 time_duration
143: s! value; t! time; nt deadline
144: t result submitted_content; TutorFile[] attached_files
145: n submit_id; s max_mark pass_mark given_mark; t is_reviewed_by_instructor
146: t instructor_note is_reviewed_by_instructor
147: n! id; t! name
148: 149{} icons; n order
149: MenuIconRecord! icon
SiteRecord: s! blog_id; t! siteurl blogname; t home_screen_logo_v1 app_splash
BatchAnswerRecord: 150[]! responses
150: n! status
DirectoryItemRecord: n! id; t link thumbnail; 151 avatar; s comments; BookmarkState app_bookmark
151: t! name full
152: t! slug name
PusherDataRecord: t! alien_hash; n{}! pusher_thread_ids; n[]/n{}! group_thread_ids
153: t! auth
GifListRecord: 154[]! data; 157! pagination
154: t! id title; 155! images
155: 156! fixed_height fixed_height_small fixed_height_still fixed_height_small_still
156: t! url; t mp4
157: n! offset count total_count
VimeoRecord: 159/158[] download; 160 pictures
158: n width; t! link
159: t link
160: t base_link
161: ForumRecord! data
162: n! id
ReplyRecord: t report_button_text report_type short_content preview_data link_embed_url date_gmt status; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n! id parent; n reply_to depth; RenderedText title content; 163 action_states; 164 current_user_permissions; 165 _embedded
163: 
164: 
165: MemberRecord[]! user
166: n! id
167: n! id
GroupTypeRecord: t! name; 168! labels
168: t! name
169: NavTabRecord[]! tabs
NavTabRecord: t! id title; t link; 170[] children
170: t! id; t title link
171: GroupRecord! previous
GroupMembershipRecord: n id; 172 _embedded
172: GroupRecord[] group
GroupMemberRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email role plural_role date_modified; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
AvatarAnswerRecord: t thumb full warning
CoverAnswerRecord: t! image; t warning
GroupInviteRecord: n! id user_id group_id; RenderedText message; t date_modified; 173 _embedded
173: MemberRecord[] inviter; GroupRecord[] group
GroupRequestRecord: n! id user_id; n group_id; 174 _embedded
174: MemberRecord[]! user; GroupRecord[] group
CourseCategoryRecord: n! id; t! name; MediaSizes icon; n[]! courses
CourseTreeRecord: 175[]! prenext; TreeLesson[]! lessons; TreeQuiz[] quiz
175: n! id parent; t! type
TreeLesson: n! id; t! title; e/LockReason error_message; TreeQuiz[] quiz; n progression; TreeTopic[] topics
TreeQuiz: n! id; t! title; e/LockReason error_message
TreeTopic: n! id; t! title; e/LockReason error_message; TreeQuiz[] quiz
CertificateRecord: t link filename type date; RenderedText! title
QuizAttemptRecord: 176! quiz; t! Date; n! result score count awarded_points possible_points
176: t! post_title
LearnTopicRecord: n! id lesson; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_topic; e/MediaSizes featured_media; e/122 duration; n[] quizzes; e/123 settings; 177 _embedded
177: AuthorRecord[] author; LessonRecord[] lesson; CourseRecord[] course; QuizRecord[] quizzes; LearnTopicRecord[] next_topic
AssignmentRecord: n! id; RenderedText! title; 178 assignment_status; s comments_count; t file_link; n lesson topic
178: t! status label
179: AssignmentRecord! previous
180: CommentRecord! previous
QuizQuestionRecord: n! id index; RenderedText title; BlockRecord[] title_native; t hint category gradedType; n points; t! question_type; (QuizOption/181&182[])[] options; QuizOption[] options_1; e/183 resume_data
QuizOption: t! title; t value; n pos
181: t! type value
182: t! type; t[]! value
183: 
QuizVerdictRecord: t message; *[] sentItems possibleItems; f/f[] sentItemsCorrect
QuizResultRecord: QuizVerdictRecord{}! answers; n! result; n average_result passing_percentage time awarded_points possible_points; t message; 184[] cats; e/FileLink certificate
184: t! name; n! result
FileLink: t link filename
QuizUploadRecord: t! filelink filename
LeaderboardRecord: t! name date; n! point result
AlbumRecord: n! id; t! title; n user_id group_id; t date_created privacy user_email display_name user_nicename; s parent; 185 media
185: MediaRecord[]! medias; s! total_media total_video
AlbumAnswerRecord: AlbumRecord! album
186: AlbumRecord! previous
MediaDeletedRecord: MediaRecord[]! previous; (f/187){} deleted
187: t[]{} errors
PosterRecord: n! attachment_id; ImageSizes! url
UploadRecord: n! upload_id; t! upload; t upload_thumb thumb name url msg_url vid_msg_url ext
DocumentUploadRecord: n! id; t! name; t url full uri svg_icon extension size type text
188: FeaturedImageRecord! previous
FolderTreeRecord: n! id; t! title; s! parent
189: DocumentRecord! previous
MpSettingsRecord: s courses-per-page; t courses-sort-order courses-sort-order-direction; 190 active_addons
190: 
MpCourseRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 191 author; 192[] categories; 193[] tags; t/MpResourcesRecord resources; 197 fxapp_products; 200 _embedded
191: n! id; t avatar display_name username
192: t! name
193: t! name
MpResourcesRecord: 194! sections; 196{}! items
194: 195 downloads links custom
195: t! id label; t[]! items
196: t url title label filetype content; n filesize
197: n[] fxapp_product_ids; 198 ios; 199 android
198: 
199: 
200: ProductRecord[][] iap_products
MpAuthorRecord: n! author_id; t! name
MpSectionsRecord: 201[]! sections
201: n! id; t! title; MpCurriculumItem[] lessons
MpCurriculumItem: n! id; t! title type
202: n id; t title url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 191 author; 192[] categories; 193[] tags; t/MpResourcesRecord resources; 197 fxapp_products; 200 _embedded
203: n id; t title url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 191 author; 192[] categories; 193[] tags; t/MpResourcesRecord resources; 197 fxapp_products; 200 _embedded
MpLessonRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
204: n id; t title url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
205: n id; t title url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
MpQuizRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[]! questions; 207[] answers; e/208 attempt; n attempt_id; s passing_score retake_limit
MpQuestionRecord: n! id; t! text type; t feedback; t[] options; t/t[] answer; e/206 settings
206: s min max; t lowLabel highLabel
207: n! question_id; t answer
208: n! id; t! status; s attempts points_awarded
209: n id attempt_id; t title url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 207[] answers; e/208 attempt; s passing_score retake_limit
210: n id attempt_id; t title url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 207[] answers; e/208 attempt; s passing_score retake_limit
MpAssignmentRecord: n! id; t! title type; t url status content excerpt thumbnail_url date_gmt score score_summary; BlockRecord[] content_native; n section_id; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/211 submission
211: t feedback finished_at submission_date assignment_content assignment_url; s bonus_points points_awarded points_possible score; n id
212: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/211 submission
213: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/211 submission
214: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/211 submission
MpGradeRecord: n! id; t! title; MpWorkRecord attempt submission
MpWorkRecord: t feedback finished_at submission_date; s bonus_points points_awarded points_possible score
MemberSearchFormRecord: s id; SignupFieldRecord[] fields
UserRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest; 215 platform_user
215: n id friendship_id followers following; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
216: NavTabRecord[]! tabs
MemberTypeRecord: t! name; 217 labels
217: t singular_name
ProfileGroupRecord: n! id; t! name; ProfileFieldRecord[] fields
ProfileFieldRecord: n! id; t! name type; t alternate_name allow_custom_visibility visibility_level; RenderedText description; 218/ProfileOptionRecord[] options; 220 data; 221[] repeater_data
ProfileOptionRecord: s! id; t! name; t value icon
218: 219[]! year
219: t! name
220: ProfileValueRecord value
ProfileValueRecord: t/t[] raw; t rendered; t[]/t{} unserialized
221: n! id; ProfileValueRecord! value; t! visibility_level
ProfileUpdateRecord: ProfileGroupRecord[]! data; f/222{}! updated
222: t/t{}! message
ProfileSetRecord: ProfileGroupRecord! data; 223{} error
223: t! message
MemberActionRecord: MemberRecord! data
FriendshipRecord: n! id initiator_id; n friend_id
PresenceRecord: n! id; t! status
ReportFormRecord: 224[]! options
224: t! name value; t description show_when
ReportAnswerRecord: t! item_type; s! item_id; 225 _embedded
225: MemberRecord[] user; ReportedItem[] activity media document comment reply topic forum group
ReportedItem: t report_button_text report_type; n! id
BlockedMemberRecord: n! id; t! last_updated; 226 _embedded
226: MemberRecord[] user
227: BlockedMemberRecord! previous
EmailInviteRecord: n! id; t! name email date
EmailInviteAnswerRecord: t failed exists; EmailInviteRecord[] data
ValueLabelRecord: t! value label
228: EmailInviteRecord! previous
AchievementRecord: n! id; RenderedText! title; RenderedText content; t image points_type; s points; e/229 settings
229: 
PointsRecord: n! id; RenderedText! title; RenderedText content; t image points_type label_position singular_name plural_name; s points; e/229 settings
NotificationRecord: n! id is_new; t! date; t object component action title link_url; n object_id user_id; RenderedText! description; ImageSizes avatar_urls; 230 user; e/231 rest_actions; 232 _embedded
230: n! id; t! name
231: t! status; RestActionRecord accept reject
RestActionRecord: t! endpoint method
232: (MemberRecord/MemberRecord[])[] user
233: NotificationRecord! previous
PushSettingsRecord: t! label; 234{}! settings
234: t! label; t topic
SubscriptionTypeRecord: t! type label; n! count
SubscriptionRecord: n! id item_id; t! type title; ImageSizes icon; t link parent_html description_html; 235 _embedded
235: ForumRecord[] forum; TopicRecord[] topic
236: SubscriptionRecord! previous
237: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n id is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; t group_name date start_date next_messages_timestamp; ImageSizes[] avatar; s unread_count; RecipientRecord{} recipients; RenderedText message excerpt; f/127 can_send_message; nz message_id; 128 loggedin_user_permissions; MessageRecord[] messages; 130 _embedded
238: ThreadRecord[]! data
239: ThreadRecord! previous
RecipientSearchRecord: s! id; t! text; t image
OrderRecord: s! order_id; t store_product_id order_status; s fxapp_product_id transaction_date_ms
TutorSettingsRecord: t course_completion_process course_archive_filter_sorting course_permalink_base hide_quiz_details quiz_when_time_expires; *{} supported_course_filters
TutorCourseRecord: n! id; t link date_gmt modified_gmt course_validity certificate_url level; RenderedText! title; RenderedText content; e/MediaSizes featured_media; e/240 enrolled; TutorPerson author_data; TutorPerson[] instructors; n total_enrolled; e/242 duration; 243 progression; *{} price; 244{} tabs; 245 ratings; 246 ratings_settings; e/247 buttons; e/248 additional_info; 249[] course_prerequisite; AccessRecord fx_access; 250 _embedded
240: 241 enrolled_data
241: t post_date_gmt
TutorPerson: s! id; t! name; t avatar
242: s hours minutes
243: n! completed_percent completed_count total_count
244: t! title
245: n! rating_count rating_sum; s! rating_avg
246: 
247: 
248: TutorVideoRecord video; t[]/t{} material benefits requirements target_audience
249: n! id; t thumb; t! title
250: CategoryRecord[][] tags categories; ProductRecord[][] iap_products
TutorContentRecord: 251[]! topics
251: n! id; t! title; TutorContentItem[]! children
TutorContentItem: n! id; t! title type; t result
TutorGradebookRecord: 252 final_grade; TutorGradeRecord[]! grades
252: t! gradename color; s gradepoint_only gradescale
TutorGradeRecord: n! gradebook_id; t! result_for title; s earned_grade_point grade_point; t grade_name grade_config; n course_id quiz_id assignment_id
253: TutorAnnouncementRecord[]! data
TutorAnnouncementRecord: n! ID; t! post_title post_content date author_name; t author_avatar
TutorReviewsRecord: 254! data
254: s! rating_avg; n! rating_count; 255! count_by_value; TutorReviewRecord[]! reviews my_reviews
255: n! 1 2 3 4 5
TutorReviewRecord: s! comment_ID rating user_id; t! comment_content comment_date comment_status comment_author; t user_avatar
TutorCommentRecord: n! id; t! author date; t author_avatar; RenderedText! content; TutorCommentRecord[] replies
TutorAttemptResultRecord: 256! type; t! title given_answer correct_answer result; t explanation
256: t! name
TutorQuestionRecord: n! id course_id user_id; t! created_at_gmt display_name; t question_content answer_content user_avatar; s answer_count
TutorNotificationRecord: n! ID; t! title status created_at_readable; t content; n post_id
AfterAjaxRecord: t! hash; StoredMessageRecord! message; n{}! recipient_inbox_unread_counts; n! thread_id
StoredMessageRecord: n! id sender_id; t! content date excerpt; t sender_name sender_link sender_avatar star_link display_date; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document
LiveMediaRecord: nt! id; t title full thumbnail ext vid_ids_fake privacy; nt attachment_id; n width height message_id thread_id
LiveDocumentRecord: nt! id; nt attachment_id; t title document_title filename url full extension extension_description size svg_icon type
LiveMessageRecord: t content sender_name sender_link sender_avatar display_date excerpt date; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document; n! id thread_id sender_id; t! hash
`;

/** By the name of the endpoint. */
export const answers = `
login: TokenRecord&2
socialLogin: TokenRecord&2
register: SignupAnswerRecord&ErrorRecord
verifySignup: SignupAnswerRecord&ErrorRecord
verifyCode: TokenRecord
resetToken: 6
getSignupFields: SignupFieldRecord[]
getMemberPermissions: 9
getAccountSettingsTabs: AccountTabRecord[]
getAccountSettings: FormFieldRecord[]
updateAccountSettings: FormAnswerRecord
registerPushToken: DeviceRecord
registerDevice: DeviceRecord
updateDevice: DeviceRecord
fetchActivitiesFull: ActivityRecord[]
fetchActivities: ActivityRecord[]
fetchActivityFull: ActivityRecord
activitiesDetails: DetailsRecord
newActivity: ActivityRecord
updateActivity: ActivityRecord
deleteActivity: 59
favoriteActivity: 61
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
deletePoll: 63
updatePollOptionVote: 65/PollVoteRecord[]
addPollOption: PollOptionRecord
deletePollOption: 66
fetchOptionVotes: PollVoteRecord[]
fetchActivityTopics: ActivityTopicRecord[]
createGroupTopic: ActivityTopicRecord
updateGroupTopic: ActivityTopicRecord
reorderGroupTopics: ActivityTopicRecord[]
getBlogsFull: PostRecord[]
getBlogs: PostRecord[]
getPostFull: PostRecord
getBlogCategories: CategoryRecord[]
getBlogCreationTimeData: ArchiveRecord[]
getSingleBlogRelatedPosts: PostRecord[]
getSingleComments: CommentRecord[]
createComment: CommentRecord
deleteComment: 71
getBookmarks: BookmarkRecord
getBookmark: BookmarkRecord
deleteBookmark: 72
deleteBookmarks: 73[]
addNewBookmark: BookmarkRecord
batchUpdateBookmarks: BookmarkRecord&74[]
loadSettings: SettingsRecord
getAppMenu: MenuRecord
getSites: SiteRecord[]
getFenwixAppSites: SiteRecord[]
batchRequest: BatchAnswerRecord
bulkResources: DeepLinkRecord[]
getAppPageData: AppPageRecord
getPageData: PageRecord[]
fetchDirectortBlockList: DirectoryItemRecord[]
fetchDirectortBlockFilter: 152[]{}
getPusherSettings: PusherDataRecord
authorizeLiveChannel: 153
getGifs: GifListRecord
searchGifs: GifListRecord
getVimeoInfo: VimeoRecord
fetchForumsFull: ForumRecord[]
fetchForums: ForumRecord[]
fetchForum: ForumRecord
subscribeForum: 161
fetchTopicsFull: TopicRecord[]
fetchTopics: TopicRecord[]
fetchTopic: TopicRecord
getTopic: TopicRecord
newTopic: TopicRecord
updateTopic: TopicRecord
topicAction: TopicRecord
mergeTopic: 162
getRelatedTopics: TopicRecord[]
fetchRepliesFull: ReplyRecord[]
fetchReplies: ReplyRecord[]
newReply: ReplyRecord
updateReply: ReplyRecord
replyAction: ReplyRecord
splitReply: 166
moveReply: 167
fetchSocialGroupsFull: GroupRecord[]
fetchSocialGroups: GroupRecord[]
groupsDetails: DetailsRecord
getGroupTypes: GroupTypeRecord[]
fetchGroup: GroupRecord
socialGroupTabRequest: 169
groupsSettings: FormFieldRecord[]
updateGroupsSettings: FormAnswerRecord
createGroup: GroupRecord
editGroupGeneral: GroupRecord
deleteGroup: 171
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
groupInviteModify: GroupMembershipRecord
fetchGroupRequestsFull: GroupRequestRecord[]
fetchGroupRequests: GroupRequestRecord[]
groupRequestCreate: GroupRequestRecord
groupRequestModify: GroupMembershipRecord
getCoursesFull: CourseRecord[]
getCourses: CourseRecord[]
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
deleteAssignment: 179
getAssignmentSingleComments: CommentRecord[]
createAssignmentComment: CommentRecord
deleteAssignmenComment: 180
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
deleteAlbum: 186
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
createDocument: DocumentRecord
updateDocument: DocumentRecord
deleteDocument: 189
getMpLmsSettings: MpSettingsRecord
mpFetchCourse: MpCourseRecord[]
mpFetchCourseCategories: CategoryRecord[]
mpFetchCourseAuthor: MpAuthorRecord[]
mpFetchSingleCourse: MpCourseRecord
mpFetchCourseTree: MpSectionsRecord
mpFetchCourseGroups: GroupRecord[]
mpStartCourse: 202
mpCompleteCourse: 203
mpFetchSingleLesson: MpLessonRecord
mpSingleLessonStart: 204
mpSingleLessonComplete: 205
mpFetchSingleQuiz: MpQuizRecord
mpStartQuiz: 209
mpSubmitQuiz: 210
mpFetchSingleAssignment: MpAssignmentRecord
mpSingleAssignmentStart: 212
mpSingleAssignmentComplete: 213
mpDeleteSingleAssignmentSubmisstionDelete: 214
mpFetchQuizGrade: MpGradeRecord[]
mpFetchAssignmentGrade: MpGradeRecord[]
fetchMembersFull: MemberRecord[]
fetchMembers: MemberRecord[]
membersDetails: DetailsRecord
fetchMembersAdvancedSearchForm: MemberSearchFormRecord
getMember: MemberRecord
getUser: UserRecord
getUsers: UserRecord[]
updateUser: UserRecord
getProfileTabs: 216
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
unblockUser: 227
getEmailInvites: EmailInviteRecord[]
sendEmailInvite: EmailInviteAnswerRecord
getEmailInvitesProfileTypes: ValueLabelRecord[]
revokeEmailInvite: 228
getAchievements: AchievementRecord[]
fetchRanks: AchievementRecord[]
fetchPoints: PointsRecord[]
fetchNotifications: NotificationRecord[]
fetchNotificationsDepricated: NotificationRecord[]
bulkReadNotifications: NotificationRecord[]
fetchNotification: NotificationRecord
markNotification: NotificationRecord
deleteNotification: 233
getNotificationSubscriptions: PushSettingsRecord[]
updateNotificationSubscriptions: PushSettingsRecord[]
getNotificationSubscriptions_depricated: PushSettingsRecord[]
updateNotificationSubscriptions_depricated: PushSettingsRecord[]
getNotificationSubscriptionTypes: SubscriptionTypeRecord[]
getNotificationSubscriptionsByType: SubscriptionRecord[]
setNewSubscription: SubscriptionRecord
removeNotificationSubscription: 236
fetchMessagesFull: ThreadRecord[]
fetchMessages: ThreadRecord[]
fetchThread: ThreadRecord
searchThread: 237
newMessage: ThreadRecord
newGroupMessage: 238
threadAction: ThreadRecord
deleteThread: 239
searchRecipients: RecipientSearchRecord[]
createOrder: OrderRecord
purchase: OrderRecord
refreshOrder: OrderRecord
getOrders: OrderRecord[]
getProducts: ProductRecord[]
getProductsByIds: ProductRecord[]
getProductsForItem: ProductRecord[]
getTutorSettings: TutorSettingsRecord
getTutorCourses: TutorCourseRecord[]
getSingleTutorCourses: TutorCourseRecord
getTutorCourseContent: TutorContentRecord
getTutorCourseResources: TutorFile[]
getTutorCourseCategory: CategoryRecord[]
getTutorCourseTag: CategoryRecord[]
getTutorCourseGrade: TutorGradebookRecord
getTutorCourseAnnouncement: 253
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
